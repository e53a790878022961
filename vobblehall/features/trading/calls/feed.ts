/*
 * Shows the shared calls page by page, with a choice of order, a filter by asset and a button for
 * more. The controls change `mode` or `filter` and then call `bsLoad`, whose handler is
 * `loadCalls`. That builds a query from them, ignores an answer that a newer request has
 * overtaken, and appends the cards. `off` is the server's offset for the next page, while
 * `visible` keeps shifted calls from appearing twice.
 */
import { WEEK } from '../../../../records/time.ts';
import type { SharedCall } from '../../../../records/trading/calls.ts';
import { get } from '../../../core/backend.ts';
import { blockedPlayers } from '../../../core/identity/blocked.ts';
import { toast } from '../../../core/message.ts';
import { bsLoad } from '../../../core/page/page-calls.ts';
import { ASSETS } from '../../../core/page/prices.ts';
import { choiceOf, showFailure, v3Btn } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { $, el } from '../../../shared/elements.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { bsCard } from './card.ts';
import { nameOf } from './choice.ts';

const PAGE = 12;
const UNREACHABLE = "The Ruvadavuzo Vev can't be reached right now.";

const modes = [
  ['new', 'New'],
  ['hot', 'Hot'],
] as const;

let mode: (typeof modes)[number][0] = 'new';
let filter = '';
let off = 0;
/** Visible calls. New ones shift others to the next page, where they have to be skipped. */
const visible = new Set<number>();
/** Ignores stale pages. */
const newRequest = requestOrder();

export function feedPanel() {
  const part = el('section');
  part.id = 'bslist';
  const bar = el('div', 'bsbar');
  const list = el('div');
  list.id = 'bsfeed';
  list.append(el('p', 'cnone', 'Loading calls…'));
  bar.append(tabs(), filterField());
  part.append(bar, list);
  const more = v3Btn(part, 'Load more', () => bsLoad(false), 'ghost');
  more.id = 'bsmore';
  // Stays hidden until a full page suggests that there are more calls.
  more.hidden = true;
  return part;
}

function tabs() {
  const row = choiceOf('Order', modes, mode, (chosen) => {
    mode = chosen;
    bsLoad(true);
  });
  row.id = 'bstabs';
  return row;
}

function filterField() {
  const field = el('label', 'cfield');
  const select = el('select');
  select.id = 'bsfilter';
  select.ariaLabel = 'Show calls on';
  const all = el('option', null, 'All charts');
  all.value = '';
  select.append(all);
  for (const asset of ASSETS) {
    const option = el('option', null, nameOf(asset));
    option.value = asset.symbol;
    select.append(option);
  }
  select.onchange = () => {
    filter = select.value;
    bsLoad(true);
  };
  field.append(select);
  return field;
}

/** Loads a page of calls. `afresh` starts with the first one. */
export async function loadCalls(afresh: boolean) {
  const [list, more] = [$('bsfeed'), $('bsmore')];
  if (!list || !more) return;
  // Happens before any waiting, so a request for more that starts meanwhile also begins at the
  // first page.
  if (afresh) off = 0;
  // If the player has changed the selection meanwhile, this is its first page.
  const isFirst = !off;
  const { isLatest } = newRequest();
  // A failure becomes null instead of an exception, because it is handled differently below for
  // the first page and for later ones.
  const [calls, blocked] = await Promise.all([
    get<SharedCall[]>(`brainstorm_feed?select=*&${question()}`).catch(() => null),
    blockedPlayers(),
  ]);
  // Nothing on the page may change before this check, or an old order or filter could mix with the
  // new one.
  if (!isLatest()) return;
  // Keeps the visible calls.
  if (!calls && !isFirst) return toast(UNREACHABLE);
  // A page with fewer than 12 calls is the last one. If exactly 12 were left, the button stays,
  // and the next, empty page hides it. A failed first page hides it as well.
  more.hidden = calls?.length !== PAGE;
  if (isFirst) {
    list.replaceChildren();
    visible.clear();
  }
  if (!calls) return showFailure(list, UNREACHABLE, () => bsLoad(true));
  // Counts what the server sent, not what is shown: 12 calls with 2 of blocked players still move
  // the offset by 12. Otherwise the next page would repeat calls.
  off += calls.length;
  const isNew = ({ id, handle }: SharedCall) => !visible.has(id) && !blocked.includes(handle);
  list.append(...calls.filter(isNew).map(bsCard));
  for (const { id } of calls) visible.add(id);
  // The list can be empty even if calls arrived, when all of them are by blocked players.
  if (list.childElementCount) return;
  const none = filter
    ? 'No calls for this chart yet. Be the first!'
    : 'No calls yet. Share the first target!';
  list.append(el('p', 'cnone', none));
}

function question() {
  // An empty filter gives an empty string, which adds no condition to the query.
  const chosen = filter && `&symbol=eq.${filter}`;
  const lately = new Date(cityNow() - WEEK).toISOString();
  // The hot order covers the past week alone, with the most fires first and the newer call first
  // among equals.
  const order =
    mode === 'hot' ? `created_at=gte.${lately}&order=fires.desc,created_at.desc` : 'order=created_at.desc';
  return `${order}&limit=${PAGE}&offset=${off}${chosen}`;
}

export function showNewest() {
  mode = 'new';
  filter = '';
  const select = $<HTMLSelectElement>('bsfilter');
  if (select) select.value = '';
  // Builds the tabs again, because their pressed state is taken from `mode` when they are created.
  // Setting the filter's value from code triggers no `onchange`, so the calls are requested
  // explicitly below.
  $('bstabs')?.replaceWith(tabs());
  bsLoad(true);
  $('bslist')?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
}
