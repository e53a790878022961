import {
  type Material,
  type VoxelModel,
  vxCopy,
  vxDec,
  vxEnc,
  vxGet,
  vxPal,
  vxSet,
} from '../../../../records/creations/voxels.ts';
import type { ModelView } from '../models/model-view.ts';
import type { Hit } from './picking.ts';

export const TOOLS = { add: '➕ Add', paint: '🖌️ Paint', erase: '🧽 Remove', pick: '💧 Pick' };

/** What a touch does, said on the stage. */
export const SAID = {
  paint: 'Stroke the model to paint it',
  add: 'Tap where you want more',
  erase: 'Stroke away what you don’t want',
  pick: 'Tap a colour to use it',
};

export interface Hand {
  tool: keyof typeof TOOLS;
  colour: string;
  material: Material;
  /** What is done on the left happens on the right, too. */
  mirror: boolean;
  /** Cells a side. */
  brush: number;
}

const MOST_PAIRS = 50;

/** The model after a touch with a tool; the same one where that changes nothing. */
export function touched(model: VoxelModel, { og }: Pick<ModelView, 'og'>, hit: Hit, hand: Hand): VoxelModel {
  // Colours that are gone make room for new ones.
  const next = vxCopy(model.p.length > MOST_PAIRS ? vxDec(vxEnc(model)) : model);
  const pair = hand.tool === 'erase' ? 0 : vxPal(next, hand.colour, hand.material);
  let isChanged = false;
  const put = (x: number, y: number, z: number) => {
    const before = vxGet(next, x, y, z);
    if (before === pair || (hand.tool !== 'add' && !before)) return;
    vxSet(next, x, y, z, pair);
    isChanged ||= vxGet(next, x, y, z) === pair;
  };
  for (const [vx, vy, z] of brushed(hit, hand)) {
    const [x, y] = og(vx, vy);
    put(x, y, z);
    if (hand.mirror) put(model.X - 1 - x, y, z);
  }
  return isChanged ? next : model;
}

/** Cells in front of the side that was hit, or behind it. */
function* brushed({ v, n }: Hit, { tool, brush }: Hand) {
  const [x, y, z] = v.map((at, axis) => {
    const out = n[axis] as number;
    const first = tool === 'add' ? out : 0;
    const step = tool === 'add' || !out ? 1 : -1;
    const middle = out ? 0 : Math.floor((brush - 1) / 2);
    return Array.from({ length: brush }, (_, index) => at + first + (index - middle) * step);
  }) as [number[], number[], number[]];
  for (const vx of x) for (const vy of y) for (const vz of z) yield [vx, vy, vz] as const;
}

/** The colour and material at a place. */
export function lookAt(model: VoxelModel, { og }: Pick<ModelView, 'og'>, { v: [vx, vy, z] }: Hit) {
  return model.p[vxGet(model, ...og(vx, vy), z)] ?? null;
}
