import type { PayingMap } from '../../../../records/money/map-income.ts';
import { incomeBonus } from '../../../../records/money/map-income.ts';
import { zoneXY } from '../../../../records/plots.ts';
import { percent } from '../../../../records/text.ts';
import { cgGo, tileCard } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { addWorld } from '../../../map/worlds.ts';
import { MOVES, type Move } from '../../../panel/best-move.ts';
import { v3Btn, v3Head } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow, emptyCard } from '../../land/card.ts';
import { destinations, v5Airport } from './departures.ts';

const NAME = '✈️ Korl Zezo Airport';
const list = new Intl.ListFormat('en-GB');

/** Adds the airport, from which players fly to other maps. */
export function install() {
  openGates();
  addWorld.after('airport', openGates);
  tileCard.wrap('airport', (inner) => () => {
    const { sel, world } = ZEZO;
    const isAirport = !world && sel && zoneXY(sel.x, sel.y) === 'airport';
    const card = isAirport && V3P.airport ? emptyCard() : null;
    if (!card) return inner();
    const header = el('header', 'cth');
    header.append(el('b', null, NAME), el('small', null, 'Fly to other worlds'));
    card.append(header);
    v5Airport(card);
    const shares = 'shares:AIR';
    if (hasEntry(shares))
      v3Btn(buttonRow(card), '📈 Buy shares in Korl Zezo Airport', () => cgGo(shares), 'ghost');
  });
  // Lots on other maps cost $KORL, so players need a wallet.
  MOVES['another map'] = {
    place: 170,
    find: ({ wallet, built_on }) => Boolean(wallet) && findPayingMap(built_on),
  };
}

/** Maps whose buildings pay every day. */
const PAYING_MAPS = [
  { map: 'lake', screen: 'lakehouse', name: 'Korl Lakes' },
  { map: 'snow', screen: 'snow', name: 'Vude Dadu' },
  { map: 'neon', screen: 'neon', name: 'Vuvu Rud' },
] as const;
const oneOf = new Intl.ListFormat('en-GB', { type: 'disjunction' });

function findPayingMap(builtOn: readonly PayingMap[] = []): Move | undefined {
  const maps = PAYING_MAPS.flatMap(({ map, screen, name }) =>
    V3P[screen] && !builtOn.includes(map) ? name : [],
  );
  if (!maps.length) return;
  return {
    icon: '🗺️',
    title: 'Build on another map',
    text: `Every extra map adds +${percent(incomeBonus.map)} to your daily map income. Fly to ${oneOf.format(maps)} from the airport.`,
    button: 'See the maps',
    act: () => showScreen('menu_travel'),
  };
}

/** Adds the airport's screen as soon as there is another map. */
function openGates() {
  const names = destinations().map(({ name }) => name);
  if (!names.length) return;
  CG_IT.airport = {
    icon: '✈️',
    title: 'Airport',
    subtitle: `Fly to ${list.format(names)}`,
    words: 'fly travel map',
    groups: { travel: 80 },
    picture: 'airliner_px',
  };
  V3P.airport = (body) => {
    v3Head(body, NAME, 'Fly to every map of Korl Zezo. Every map pays you daily income.');
    v5Airport(body);
  };
}
