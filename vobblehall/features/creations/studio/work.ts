import { NAME } from '../../../../records/creations/creation.ts';
import { MAX_PROMPT_LENGTH, type RenderWork, readRender } from '../../../../records/creations/renders.ts';
import {
  MODEL_SIZES,
  type VoxelModel,
  vxCopy,
  vxDec,
  vxEnc,
  vxNew,
  vxPal,
  vxSet,
} from '../../../../records/creations/voxels.ts';
import { truncate } from '../../../../records/text.ts';
import { zezoT } from '../../../core/language/language.ts';
import { vxGen } from '../generator/generate.ts';

/** A model in progress. Changes create a new model, so that earlier ones stay as they were. */
export interface ModelWork extends Omit<Required<RenderWork>, 'vox'> {
  model: VoxelModel;
  /** Whether the model was edited since it was built from the wish. */
  isByHand: boolean;
  name: string;
}

export const NEW_WORK: ModelWork = {
  cat: 'object',
  desc: '',
  sm: 'soft',
  bg: 'sunset',
  frame: 'gold',
  fp: 2,
  fn: '',
  model: vxNew(...MODEL_SIZES.object),
  isByHand: false,
  name: '',
};

export function isEmpty({ model }: Pick<ModelWork, 'model'>) {
  return !model.d.some(Boolean);
}

export function modeOf({ cat }: Pick<ModelWork, 'cat'>) {
  return cat === 'building' ? 'b' : 'o';
}

/** Art in front of a night sky is also lit as at night. */
export function isAtNight({ cat, bg }: Pick<ModelWork, 'cat' | 'bg'>) {
  return cat === 'art3d' && bg === 'night';
}

function emptyFor({ cat, fp }: Pick<ModelWork, 'cat' | 'fp'>) {
  return vxNew(...MODEL_SIZES[cat === 'building' ? fp : 'object']);
}

/** Returns the data to save. Empty models have none. */
export function asWork({ model, isByHand, name, desc, ...settings }: ModelWork) {
  return readRender({ ...settings, desc: truncate(desc.trim(), MAX_PROMPT_LENGTH), vox: vxEnc(model) });
}

export function parseWork(data: Record<string, unknown>): ModelWork {
  const work = readRender(data);
  if (!work) return { ...NEW_WORK, desc: String(data.desc ?? '') };
  return { ...NEW_WORK, ...work, model: vxCopy(vxDec(work.vox)), isByHand: true };
}

/** Builds the wish. Also returns which parts of it could be built. */
export function built(making: ModelWork, version: number) {
  const model = emptyFor(making);
  const result = vxGen(model, making.desc.trim(), modeOf(making), version);
  const name = making.name.trim() || nameFrom(making);
  return { result, making: { ...making, name, model, isByHand: false } };
}

/**
 * Converts a model to another kind or size. Objects and art share a size; for others, the wish is built again if
 * possible.
 */
export function convertedTo(making: ModelWork, change: Partial<Pick<ModelWork, 'cat' | 'fp'>>): ModelWork {
  const next = { ...making, ...change };
  const model = emptyFor(next);
  if (model.d.length === making.model.d.length) return next;
  const isOther = modeOf(making) !== modeOf(next);
  const isWished = Boolean(making.desc.trim()) && !isEmpty(making);
  if (isWished && (isOther || !making.isByHand)) return built(next, 0).making;
  if (isOther) return { ...next, model, isByHand: false };
  return { ...next, model: copyCells(making.model, model) };
}

/** Copies all cells that fit to the same places. */
function copyCells(from: VoxelModel, to: VoxelModel) {
  for (const [cell, pair] of from.d.entries()) {
    const look = from.p[pair];
    if (!look) continue;
    const [x, y] = [cell % from.X, Math.floor(cell / from.X) % from.Y];
    vxSet(to, x, y, Math.floor(cell / (from.X * from.Y)), vxPal(to, ...look));
  }
  return to;
}

/** Suggests a name: the wish without its article. */
export function nameFrom({ desc, cat }: ModelWork) {
  const words = desc.trim().replace(/^(?:an?|een|de|het)\s+/i, '');
  if (!words) return zezoT(cat === 'building' ? 'My building' : 'My object');
  return truncate(words.charAt(0).toUpperCase() + words.slice(1), NAME.most);
}
