
#undef main

void main()
{
#ifdef VERTEX
    Position = meshPosition;
    Normal = meshNormal;
    Uv = meshUv;
    Colour = meshColour * ownColour;
    Bones = meshBones;
    Weights = meshWeights;
#ifdef BONES
    vec4 row[3] = vec4[3](vec4(0.0), vec4(0.0), vec4(0.0));
    for (int i = 0; i < 4; i++)
        for (int r = 0; r < 3; r++) row[r] += boneRows[Bones[i] * 3 + r] * Weights[i];
    Position = vec3(dot(row[0], vec4(meshPosition, 1.0)), dot(row[1], vec4(meshPosition, 1.0)), dot(row[2], vec4(meshPosition, 1.0)));
    Normal = vec3(dot(row[0].xyz, meshNormal), dot(row[1].xyz, meshNormal), dot(row[2].xyz, meshNormal));
#endif
    _ToWorld = transpose(mat4(toWorld0, toWorld1, toWorld2, vec4(0.0, 0.0, 0.0, 1.0)));
    // Only canvases clip; elsewhere the area is wide.
    gl_ClipDistance[0] = meshPosition.x - clipArea.x;
    gl_ClipDistance[1] = meshPosition.y - clipArea.y;
    gl_ClipDistance[2] = clipArea.z - meshPosition.x;
    gl_ClipDistance[3] = clipArea.w - meshPosition.y;
#endif
    stage();
}
