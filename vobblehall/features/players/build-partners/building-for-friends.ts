import { NOT_FOR_SALE, needsRoad } from '../../../../records/buildings.ts';
import type { CatalogItem, PlotTile } from '../../../../records/city.ts';
import { rpc } from '../../../core/backend.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { oneOf } from '../../land/building-names.ts';
import { onRoad, v5Fits } from '../../land/building-rules.ts';
import { whyNotPay } from '../../land/new-land/paying.ts';
import { plotAnswer } from '../../land/plot-answers.ts';

/** The selected building, kept when the card is rebuilt. */
let chosen = '';

/** Returns the buildings that the levels of both players allow, the cheapest first. */
export function choicesFor({ x, y, level }: PlotTile) {
  const most = Math.min(ZEZO.me?.level ?? 1, level ?? 1);
  const isOffered = (item: CatalogItem) => {
    const isOrdinary = item.code !== 'custom' && item.size === 1 && !item.hold_min && item.lvl < NOT_FOR_SALE;
    return isOrdinary && item.lvl <= most && v5Fits(item) && (!needsRoad(item) || onRoad(x, y));
  };
  return ZEZO.items.filter(isOffered).sort((one, other) => one.cost - other.cost);
}

export function offerBuilding(card: HTMLElement, tile: PlotTile) {
  const { x, y, handle: owner } = tile;
  const most = plotAnswer('may give', tile, () => rpc('empire_may_give', { p_to: owner }));
  if (typeof most !== 'number') return;
  const box = v3Box(card, `👷 Build here for ${owner}`);
  if (!onRoad(x, y)) {
    const hint =
      'No road next to this plot yet: lay a road first (free), then homes and businesses can go here.';
    box.append(el('p', null, hint));
  }
  const field = el('label', 'cfield');
  const list = el('select');
  list.ariaLabel = 'What to build';
  const all = choicesFor(tile);
  const open = all.filter(({ cost }) => cost <= most);
  if (open.length < all.length) {
    const limit = `You can build here for up to ${coins(most)} now. It grows with the rent of you both.`;
    box.append(el('p', null, limit));
  }
  for (const { code, name, cost } of open) {
    const choice = el('option', null, `${name} · ${cost ? coins(cost) : 'Free'}`);
    choice.value = code;
    choice.selected = code === chosen;
    list.append(choice);
  }
  list.onchange = () => {
    chosen = list.value;
  };
  field.append(list);
  box.append(field);
  v3Btn(box, 'Build (you pay)', async (button) => {
    const item = ZEZO.byCode[list.value];
    if (!item) return;
    const refusal = whyNotPay(item.cost);
    if (refusal) return refuse(refusal);
    const title = `Build ${oneOf(item.name)} on ${owner}'s plot for ${coins(item.cost)}?`;
    const question = { title, text: `It will belong to ${owner}.`, yes: 'Build' };
    if (item.cost && !(await ask(question))) return;
    const site = { p_x: x, p_y: y, p_item: item.code };
    await zezoAct('empire_build_for', site, `🏗️ Built for ${owner}!`, button);
  });
}
