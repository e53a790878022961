import { type FurnitureRow, VAULT_GROUP } from '../../../../records/furnishing/furniture.ts';
import { toast } from '../../../core/message.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { coins } from '../../../panel/coins.ts';
import { el } from '../../../shared/elements.ts';
import { oneOf } from '../../land/building-names.ts';
import { confirmPayment } from '../../land/new-land/paying.ts';
import { holdNew } from './held-item.ts';
import type { Column } from './parts.ts';
import { furnitureTile } from './tile.ts';

export function showStore(side: HTMLElement, column: Column) {
  const sold = [...column.room.catalogue.values()].filter(({ cat }) => cat !== VAULT_GROUP);
  const grid = el('div', 'cqs citems');
  for (const row of sold.sort((one, other) => one.sort - other.sort)) {
    const isLocked = row.lvl > (ZEZO.me?.level ?? Infinity);
    const price = el('em', null, isLocked ? `🔒 Lv ${row.lvl}` : coins(row.cost));
    const tile = furnitureTile(grid, row, row.code, [price], (pressed) =>
      isLocked ? toast(`Reach empire level ${row.lvl} first.`) : buy(column, row, pressed),
    );
    tile.classList.toggle('locked', isLocked);
  }
  side.append(grid);
}

async function buy({ room, changed, open }: Column, row: FurnitureRow, button: HTMLButtonElement) {
  const { code, name, cost } = row;
  if (!(await confirmPayment(cost, { title: `Buy ${oneOf(name)} for ${coins(cost)}?`, yes: 'Buy' }))) return;
  const success = `🛋️ ${name} bought. Tap the floor to place it.`;
  const bought = await zezoAct('empire_furn_buy', { p_code: code }, success, button);
  if (!bought) return;
  holdNew(room, { id: bought.id, code, used: null });
  open('furn');
  changed();
}
