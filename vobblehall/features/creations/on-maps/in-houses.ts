import { crCat, crWallOk } from '../../../../records/creations/categories.ts';
import { vxDec } from '../../../../records/creations/voxels.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/answer-cache.ts';
import { part } from '../../../core/parts.ts';
import { verified } from '../../../core/player.ts';
import { type OwnWork, worksForHouses } from '../../houses/builder/own-works.ts';
import { drawWorksAgain, workBlocks } from '../../houses/drawing/works.ts';
import { loadOwnWorks } from '../state.ts';

/** In milliseconds: the builder asks whenever it shows another tool, and works change hands on the chain. */
const FRESH = 10_000;

const placed = part(() => import('./works.ts'));
/** Houses are told once, however many works stand in them: each time they are drawn anew. */
let isComing = false;

/** Players hang and place in their houses at Korl Lakes what they own on chain. */
export function install() {
  const last = noAnswer<OwnWork[]>();
  const read = readerOf(last, readWorks, FRESH);
  forgetWithPlayer('works for houses', last);
  worksForHouses.fill('creations', () => read());
  workBlocks.fill('creations', (id) => {
    if (!placed.here && !isComing) void tellWhenHere();
    const design = placed.here?.placedWork({ cr: Number(id) })?.work?.design;
    return design && 'vox' in design ? vxDec(design.vox) : undefined;
  });
}

async function readWorks(): Promise<OwnWork[]> {
  const { mine } = await loadOwnWorks();
  // Nobody has none because they couldn't be told.
  if (!mine && verified()) throw new Error('The works of the player could not be read');
  return (mine?.owned ?? []).flatMap((work) => {
    const isThing = crCat(work) === 'object';
    const { id, name, thumb: picture } = work;
    return isThing || crWallOk(work) ? [{ id, name, picture, isThing }] : [];
  });
}

async function tellWhenHere() {
  isComing = true;
  const here = await placed.bring().catch(() => undefined);
  isComing = false;
  if (here) drawWorksAgain();
}
