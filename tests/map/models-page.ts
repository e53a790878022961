import { type Material, vxNew, vxPal, vxSet } from '../../records/creations/voxels.ts';
import { vxRender } from '../../vobblehall/features/creations/models/blocks.ts';

export const models = {
  /** Draws two neighbouring blocks. Returns the visible sides, and the colour of the first one's top. */
  pair(materials: [Material, Material], colour: string, rot = 0) {
    const model = vxNew(4, 3, 2);
    for (const [index, material] of materials.entries())
      vxSet(model, 1 + index, 1, 0, vxPal(model, colour, material));
    const { cv, faces, VX, VY, O } = vxRender(model, { a: 8, rot, pick: true });
    const top = faces?.find(({ n }) => n[2]);
    const [x = 0, y = 0] = [0, 1].map((axis) => ((top?.p[0]?.[axis] ?? 0) + (top?.p[2]?.[axis] ?? 0)) / 2);
    const surface = cv.getContext('2d') as CanvasRenderingContext2D;
    const pixel = [...surface.getImageData(x, y + 2, 1, 1).data];
    return { sides: faces?.map(({ v, n }) => `${v} ${n}`) ?? [], pixel, size: [VX, VY], O };
  },
};

Object.assign(window, { models });
