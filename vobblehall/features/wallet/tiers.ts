import type { MeRecord } from '../../../records/city.ts';
import { TIERS } from '../../../records/wallet/holdings.ts';
import { ZEZO } from '../../map/state.ts';
import { itemTile } from '../../panel/item-tile.ts';
import { v3Box } from '../../panel/kit.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { v3s } from '../../shared/format.ts';

export function showTiers(body: HTMLElement, { perks, level }: MeRecord) {
  const box = v3Box(body, 'Tiers');
  const table = el('table', 'ctiers');
  table.append(row('th', ['Tier', 'Hold', 'Rent', 'Plots', 'Bell']));
  for (const [index, { name, hold, rent, plots, bell }] of TIERS.entries()) {
    const tier = row('td', [name, v3s(hold), `+${Math.round(100 * rent)}%`, `+${plots}`, `×${bell}`]);
    if (perks?.tier === index + 1) {
      tier.className = 'me';
      tier.ariaCurrent = 'true';
    }
    table.append(tier);
  }
  const buildings = ZEZO.items.filter(({ hold_min }) => hold_min).sort((a, b) => a.hold_min - b.hold_min);
  const tiles = el('div', 'cqs cforholders');
  for (const { code, name, hold_min, lvl, blurb } of buildings) {
    const lines = level < lvl ? [`🔒 Level ${lvl}`] : [];
    const look = { code, title: name, price: v3s(hold_min), lines, tooltip: blurb };
    tiles.append(itemTile(look, () => showScreen('build')));
  }
  const names = buildings.map(({ name, hold_min }) => `${name} (${v3s(hold_min)})`);
  const only = `Holder-only buildings: ${new Intl.ListFormat('en-GB').format(names)}.`;
  box.append(table, tiles, el('small', null, `${only} Sell your $KORL and they stop paying rent.`));
}

function row(kind: 'th' | 'td', cells: string[]) {
  const element = el('tr');
  element.append(...cells.map((text) => el(kind, null, text)));
  return element;
}
