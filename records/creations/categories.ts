import type { CreationRecord } from './creation.ts';

/** In the order of the market's filters. */
export const CRCATS = [
  ['all', 'All'],
  ['object', '3D objects'],
  ['art3d', '3D art'],
  ['house', 'Houses'],
  ['blueprint', 'Blueprints'],
  ['render', '3D renders'],
  ['art', 'Art'],
  ['music', 'Music'],
  ['anim', 'Animations'],
  ['skin', 'Skins'],
  ['sign', 'Signs'],
  ['pet', 'Pets'],
  ['vehicle', 'Vehicles'],
  ['card', 'Cards'],
  ['meme', 'Memes'],
  ['photo', 'Photos'],
] as const;

type Told = Pick<CreationRecord, 'kind' | 'data'>;

export function crCat({ kind, data }: Told) {
  const { bp, cat, studio } = data as Record<string, unknown>;
  if (kind === 'house') return bp ? 'blueprint' : 'house';
  if (kind === 'art') return 'art';
  return String(cat || studio || 'photo');
}

export function crWallOk(work: Told) {
  return work.kind === 'art' || (work.kind === 'nft' && !['music', 'anim', 'object'].includes(crCat(work)));
}
