import { type VoxelModel, vxGet, vxPal, vxSet } from '../../../../records/creations/voxels.ts';

/** Copies the filled cells of another model, with their colours. */
export function vxPaste(V: VoxelModel, S: VoxelModel, ox: number, oy: number, oz = 0) {
  for (let z = 0; z < Math.min(V.Z - oz, S.Z); z++)
    for (let y = 0; y < S.Y; y++)
      for (let x = 0; x < S.X; x++) {
        const pair = S.p[vxGet(S, x, y, z)];
        if (pair) vxSet(V, ox + x, oy + y, oz + z, vxPal(V, ...pair));
      }
}
