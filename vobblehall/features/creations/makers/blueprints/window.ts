/*
 * Lets the player choose a type of building, then hands over to the designer of houses. This
 * window holds no work of its own: it never calls `guard`, so nothing is stored and closing it
 * needs no question.
 */
import '../../../../../page/look/creations/showroom.css';
import { BLUEPRINTS, type Blueprint } from '../../../../../records/creations/houses.ts';
import { whenCalled } from '../../../../core/parts.ts';
import { el } from '../../../../shared/elements.ts';
import { crModal } from '../../kit/window.ts';

const design = whenCalled(() => import('../houses/designing.ts'), 'design');

/**
 * The names on the tiles come from BLUEPRINTS, so a type listed here needs an entry there.
 */
const TYPES: [type: Blueprint, icon: string, line: string][] = [
  ['office', '🏢', 'Desks, meeting rooms and a view'],
  ['shop', '🛍️', 'A counter, shelves and a front that calls people in'],
  ['garden', '🌳', 'Trees, paths and places to sit'],
  ['villa', '🏰', 'Room for everything, and a pool'],
  ['cafe', '☕', 'Tables inside and outside'],
];

export function open() {
  const maker = crModal('📐 New blueprint');
  maker.ov.classList.add('showroom');
  const paper = el('div', 'crplan', '📐');
  paper.dataset.noicon = '';
  maker.wrap.append(paper);
  const about =
    'A blueprint is a building plan made in the builder. Other players can buy it and build it on their own lot.';
  maker.side.append(el('p', 'crsaid', about));
  for (const [type, icon, line] of TYPES) {
    const tile = el('button', 'cq');
    tile.type = 'button';
    tile.append(el('span', 'qi', icon), el('b', null, BLUEPRINTS[type]), el('small', null, line));
    tile.onclick = () => {
      // Closes first, so this dialog and its listeners are gone before the designer opens. `void`
      // marks that nobody waits for the result.
      maker.close();
      void design(null, type);
    };
    maker.side.append(tile);
  }
}
