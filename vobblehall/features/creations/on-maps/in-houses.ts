import { crCat, crWallOk } from '../../../../records/creations/categories.ts';
import { vxDec } from '../../../../records/creations/voxels.ts';
import { cachedReader, clearOnPlayerChange, createAnswerCache } from '../../../core/answer-cache.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { type OwnWork, worksForHouses } from '../../houses/builder/own-works.ts';
import { redrawWorks, workBlocks } from '../../houses/drawing/works.ts';
import { loadOwnWorks } from '../state.ts';

/**
 * Milliseconds that the player's works are cached. The builder needs them for every tool, but they may be traded at any
 * time.
 */
const MAX_AGE_MS = 10_000;

const placed = part(() => import('./works.ts'));
/** Set while the code is loading, so that houses with many works are redrawn only once. */
let isLoading = false;

/** Lets players place works that they own on chain in their houses at Korl Lakes. */
export function install() {
  const last = createAnswerCache<OwnWork[]>();
  const read = cachedReader(last, readWorks, MAX_AGE_MS);
  clearOnPlayerChange('works for houses', last);
  worksForHouses.fill('creations', () => read());
  workBlocks.fill('creations', (id) => {
    if (!placed.loaded && !isLoading) void loadAndRedraw();
    const design = placed.loaded?.placedWork({ cr: Number(id) })?.work?.design;
    return design && 'vox' in design ? vxDec(design.vox) : undefined;
  });
}

async function readWorks(): Promise<OwnWork[]> {
  const { mine } = await loadOwnWorks();
  // A failure mustn't look like an empty collection.
  if (!mine && verified()) throw new Error('The works of the player could not be read');
  return (mine?.owned ?? []).flatMap((work) => {
    const isThing = crCat(work) === 'object';
    const { id, name, thumb: picture } = work;
    return isThing || crWallOk(work) ? [{ id, name, picture, isThing }] : [];
  });
}

async function loadAndRedraw() {
  isLoading = true;
  const loaded = await placed.load().catch(() => undefined);
  isLoading = false;
  if (loaded) redrawWorks();
}
