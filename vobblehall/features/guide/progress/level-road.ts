import type { MeRecord } from '../../../../records/city.ts';
import { MAX_LEVEL } from '../../../../records/empire.ts';
import { STOREY_LEVELS } from '../../../../records/houses/house-design.ts';
import { isDesigned } from '../../../../records/houses/painted-houses.ts';
import { PIECES } from '../../../../records/houses/pieces.ts';
import { ZEZO } from '../../../map/state.ts';
import { explained } from '../../../panel/explained.ts';
import { v3Box } from '../../../panel/kit.ts';
import { hasEntry } from '../../../panel/menu/menu.ts';
import { el } from '../../../shared/elements.ts';

const LEVELS_AHEAD = 3;
const MAX_NAMES = 6;
const FLOORS = ['First floor', 'Second floor', 'Third floor'];
const list = new Intl.ListFormat('en-GB');

export function lvRoad(body: HTMLElement, { level }: MeRecord) {
  const box = v3Box(body, 'Your level road', 'rich clevels');
  const grown = partsOf({
    build: 'buildings',
    lakehouse: 'your Lakes house, furniture',
    cars: 'cars',
    park: 'your Zire Vivi',
  });
  const unlocked = partsOf({ build: 'buildings', cars: 'cars', lakehouse: 'home pieces' });
  const text = `Your level grows with what you build: ${grown}. Spending coins on building never lowers it. Every level unlocks new ${unlocked}.`;
  const ahead = el('ol', 'cnext');
  for (let coming = level + 1; coming <= Math.min(level + LEVELS_AHEAD, MAX_LEVEL); coming++) {
    const row = el('li');
    row.append(el('b', null, `🔒 Level ${coming}`), el('small', null, unlocksOf(coming)));
    ahead.append(row);
  }
  box.append(el('b', 'cfigure', `Lv ${level}`));
  explained(box, 'levels', text);
  box.append(ahead);
}

/** Leaves out features that don't exist. */
function partsOf(parts: Record<string, string>) {
  return list.format(Object.entries(parts).flatMap(([key, name]) => (hasEntry(key) ? name : [])));
}

function unlocksOf(level: number) {
  const buildings = ZEZO.items.filter((item) => item.lvl === level && !isDesigned(item));
  const cars = (ZEZO.carModels ?? []).filter(({ lvl }) => lvl === level);
  const names = [...[...buildings, ...cars].map(({ name }) => name), ...forHouses(level)];
  const more = names.length - MAX_NAMES;
  return names.slice(0, MAX_NAMES).join(' · ') + (more > 0 ? ` +${more} more` : '') || 'More plots to own';
}

function forHouses(level: number) {
  if (!hasEntry('lakehouse')) return [];
  const pieces = PIECES.filter((piece) => piece.level === level).map(({ name }) => `${name} (Lakes)`);
  const storeys = FLOORS.filter((_, storey) => STOREY_LEVELS[storey + 1] === level);
  return [...pieces, ...storeys.map((storey) => `${storey} on your Lakes house`)];
}
