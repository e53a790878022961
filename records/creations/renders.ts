/** Works of the 3D Render Studio: objects for homes, framed art, and buildings for the map. */
import { truncate } from '../text.ts';
import { oneOf } from './input-checks.ts';
import { MODEL_SIZES, readVoxels, type VoxelText } from './voxels.ts';

export const RENDERS = ['object', 'art3d', 'building'] as const;
export const STYLES = ['blocks', 'soft', 'smooth'] as const;
export const BACKDROPS = ['sunset', 'sky', 'night', 'studio', 'mint'] as const;
export const FRAMES = ['gold', 'black', 'white', 'none'] as const;

/** Businesses that a building can run: code and display name. */
export const VXFN = [
  ['', 'None'],
  ['candy', '🍭 Candy store'],
  ['cafe', '☕ Café'],
  ['bakery', '🥐 Bakery'],
  ['restaurant', '🍽️ Restaurant'],
  ['bar', '🍸 Bar'],
  ['boutique', '👗 Boutique'],
  ['market', '🛒 Supermarket'],
  ['gym', '🏋️ Gym'],
  ['cinema', '🎬 Cinema'],
  ['arcade', '🕹️ Arcade'],
  ['office', '🏢 Office'],
  ['hotel', '🏨 Hotel'],
] as const;

/** The longest prompt that a model is generated from, in characters. */
export const MAX_PROMPT_LENGTH = 200;

export interface RenderWork {
  cat: (typeof RENDERS)[number];
  vox: VoxelText;
  desc: string;
  sm: (typeof STYLES)[number];
  /** Art only. */
  bg?: (typeof BACKDROPS)[number];
  frame?: (typeof FRAMES)[number];
  /** Buildings only: plots per side, and the code of the business. */
  fp?: 2 | 3;
  fn?: string;
}

/** Whether the model has the right size for its kind. */
function fits({ s }: VoxelText, cat: string, fp: unknown) {
  const size = cat === 'building' ? MODEL_SIZES[fp === 3 ? 3 : 2] : MODEL_SIZES.object;
  return size.join() === s.join();
}

export function readRender({ cat, vox, desc, sm, bg, frame, fp, fn }: Record<string, unknown>) {
  const model = readVoxels(vox);
  const kind = oneOf(RENDERS, cat);
  if (!model || !fits(model, kind, fp)) return null;
  const work: RenderWork = {
    cat: kind,
    vox: model,
    desc: truncate(String(desc ?? ''), MAX_PROMPT_LENGTH),
    sm: oneOf(STYLES, sm, 'soft'),
  };
  if (kind === 'art3d') return { ...work, bg: oneOf(BACKDROPS, bg), frame: oneOf(FRAMES, frame) };
  if (kind === 'object') return { ...work };
  const business = VXFN.find(([code]) => code && code === fn)?.[0];
  return { ...work, fp: fp === 3 ? (3 as const) : (2 as const), ...(business && { fn: business }) };
}
