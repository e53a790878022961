import { crCat, crWallOk } from '../../../../records/creations/categories.ts';
import { forgetWithPlayer, noAnswer, readerOf } from '../../../core/last-answer.ts';
import { worksForHouses } from '../../houses/builder/own-works.ts';
import { loadOwnWorks } from '../state.ts';

/** In milliseconds: the builder asks whenever it shows another tool, and works change hands on the chain. */
const FRESH = 10_000;

/** Players hang and place in their houses at Korl Lakes what they own on chain. */
export function install() {
  const last = noAnswer<Awaited<ReturnType<typeof loadOwnWorks>>>();
  const read = readerOf(last, loadOwnWorks, FRESH);
  forgetWithPlayer('works for houses', last);
  worksForHouses.wrap('creations', () => async () => {
    const { mine } = await read();
    return (mine?.owned ?? []).flatMap((work) => {
      const isThing = crCat(work) === 'object';
      const { id, name, thumb: picture } = work;
      return isThing || crWallOk(work) ? [{ id, name, picture, isThing }] : [];
    });
  });
}
