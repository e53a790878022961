import { type LookMe, slotOf, styleOf } from '../../../../records/players/name-styles.ts';
import type { XCatalogItem, XWorldsRecord } from '../../../../records/worlds/far-maps/korl-goods.ts';
import { once } from '../../../core/backend.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { handle, verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { v3Load } from '../../../map/sync/town-news.ts';
import { tileGrid } from '../../../panel/item-tile.ts';
import { v3Box } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { nameEl } from '../social/name.ts';
import { readShop } from './goods.ts';
import { dollarsOf, priceOf, xBuy } from './item-row.ts';
import { xHave } from './korl-goods.ts';

const GROUPS = [
  ['color', '🎨 Name colour', 'One colour at a time'],
  ['badge', '🏅 Badge', 'Shown before your name'],
  ['title', '🎖️ Title', 'Shown under your name'],
] as const;

export function showStyles(body: HTMLElement, { cat }: XWorldsRecord, look: LookMe | null | undefined) {
  const name = handle() ?? '@you';
  const box = v3Box(body, 'How others see you');
  const line = el('div', 'cseen');
  line.append(avaEl(name, null, 'ava cportrait'), nameEl(name, look?.style, ZEZO.me?.level));
  box.append(line);
  if (!verified()) box.append(el('small', null, 'Sign in to buy and wear style items.'));
  const colour = look?.on.color ? { color: look.on.color } : {};
  for (const [slot, title, about] of GROUPS) {
    const grid = tileGrid(body, title, about);
    grid.classList.add('cnames');
    for (const item of cat) {
      if (slotOf(item.code) !== slot) continue;
      const preview = nameEl(name, styleOf({ ...colour, [slot]: item.code }));
      grid.append(styleTile(item, preview, look?.on[slot] === item.code));
    }
  }
  const note = 'Style items have no rent bonus: they show in chat, in the online list and on the map.';
  body.append(el('small', null, note));
}

function styleTile(item: XCatalogItem, preview: HTMLElement, isOn: boolean) {
  const tile = el('button', 'citem');
  tile.type = 'button';
  const isOwned = xHave(item.code);
  const stage = el('span', 'cstage');
  stage.append(preview);
  const label = isOn ? '✓ Wearing' : isOwned ? 'Wear' : priceOf(item);
  tile.append(stage, el('b', null, item.name), el('small', null, item.about), el('em', null, label));
  if (!isOwned) tile.append(dollarsOf(item));
  tile.classList.toggle('on', isOn);
  tile.onclick = () => (isOwned ? wear(item.code, !isOn, tile) : xBuy(item, tile));
  return tile;
}

async function wear(code: string, isOn: boolean, tile: HTMLButtonElement) {
  tile.disabled = true;
  try {
    await once('empire_look_set', { p_code: code, p_on: isOn });
    await Promise.all([readShop(), v3Load(true)]);
  } catch (error) {
    refuse(error);
  }
  tile.disabled = false;
}
