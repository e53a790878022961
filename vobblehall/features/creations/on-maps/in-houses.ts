import { crCat, crWallOk } from '../../../../records/creations/categories.ts';
import { worksForHouses } from '../../houses/builder/own-works.ts';
import { CR, loadOwnWorks } from '../state.ts';

/** Players hang and place in their houses at Korl Lakes what they own on chain. */
export function install() {
  worksForHouses.wrap('creations', () => async () => {
    const { mine } = CR.mine ? CR : await loadOwnWorks();
    return (mine?.owned ?? []).flatMap((work) => {
      const isThing = crCat(work) === 'object';
      const { id, name, thumb: picture } = work;
      return isThing || crWallOk(work) ? [{ id, name, picture, isThing }] : [];
    });
  });
}
