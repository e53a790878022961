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

export const TOOLS = { add: '➕ Add', paint: '🖌️ Paint', erase: '🧽 Remove', pick: '💧 Pick colour' };

/** The hints on the stage, by tool. */
export const HINTS = {
  paint: 'Stroke the model to paint it',
  add: 'Tap where you want more',
  erase: 'Stroke away what you don’t want',
  pick: 'Tap a colour to use it',
};

export interface ToolState {
  tool: keyof typeof TOOLS;
  colour: string;
  material: Material;
  /** Repeats every change on the other side. */
  mirror: boolean;
  /** The side of the brush, in cells. */
  brush: number;
}

const MAX_PAIRS = 50;

/** Returns the model after a touch, or the same object if nothing has changed. */
export function applyTool(
  model: VoxelModel,
  { og }: Pick<ModelView, 'og'>,
  hit: Hit,
  hand: ToolState,
): VoxelModel {
  // Removes unused colours, to make room for new ones.
  const next = vxCopy(model.p.length > MAX_PAIRS ? vxDec(vxEnc(model)) : model);
  const pair = hand.tool === 'erase' ? 0 : vxPal(next, hand.colour, hand.material);
  let isChanged = false;
  const setCell = (x: number, y: number, z: number) => {
    const before = vxGet(next, x, y, z);
    if (before === pair || (hand.tool !== 'add' && !before)) return;
    vxSet(next, x, y, z, pair);
    isChanged ||= vxGet(next, x, y, z) === pair;
  };
  for (const [vx, vy, z] of cellsUnderBrush(hit, hand)) {
    const [x, y] = og(vx, vy);
    setCell(x, y, z);
    if (hand.mirror) setCell(model.X - 1 - x, y, z);
  }
  return isChanged ? next : model;
}

/** Returns the cells in front of the touched side for `add`, and those behind it for other tools. */
function* cellsUnderBrush({ v, n }: Hit, { tool, brush }: ToolState) {
  const [x, y, z] = v.map((at, axis) => {
    const out = n[axis] as number;
    const first = tool === 'add' ? out : 0;
    const step = tool === 'add' || !out ? 1 : -1;
    const middle = out ? 0 : Math.floor((brush - 1) / 2);
    return Array.from({ length: brush }, (_, index) => at + first + (index - middle) * step);
  }) as [number[], number[], number[]];
  for (const vx of x) for (const vy of y) for (const vz of z) yield [vx, vy, vz] as const;
}

/** Returns the colour and material of a cell. */
export function colourAt(model: VoxelModel, { og }: Pick<ModelView, 'og'>, { v: [vx, vy, z] }: Hit) {
  return model.p[vxGet(model, ...og(vx, vy), z)] ?? null;
}
