/*
 * Loads the funds and shows them as cards, along with the list of those that the player copies and
 * the state of their own fund. `fundLoad` reads everything first and then draws it in one go, so
 * the three places agree. A press in a card goes through `send` and then loads everything again.
 * Sizes chosen for funds not yet copied are kept in `sizes`, as a redraw replaces the selects.
 */
import type { CopiedFund, Fund } from '../../../../records/trading/create.ts';
import { get, once } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { toast } from '../../../core/message.ts';
import { withOwnRows } from '../../../core/with-own.ts';
import { showFailure, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { nameParameter } from '../desk/account.ts';
import { player } from '../who-plays.ts';
import { isFillingIn } from './filling-in.ts';
import { type OwnFund, showOwnFund } from './forms/fund-form.ts';
import { send } from './send.ts';
import { me } from './state.ts';

/**
 * Percentages of the full size. The first is the default.
 */
const SCALES = [100, 50, 25];
/** The number of popular funds to load. The player's own and copied ones are added. */
const MAX_FUNDS = 50;

/** The selected size of copies by fund manager, for funds that the player doesn't copy yet. */
const sizes = new Map<string, number>();

const newRequest = requestOrder();

export async function fundLoad() {
  const { isLatest } = newRequest();
  const name = me();
  const found = await readFunds(name).catch(() => null);
  const list = $('fundlist');
  // Drops the answer if another player has signed in, a newer request has started, or a select in
  // the list is in use. A redraw would close that select under the player's hand.
  if (name !== me() || !isLatest() || isFillingIn(list)) return;
  if (!found) {
    const box = el('div', 'cbox');
    showFailure(box, "Funds can't be reached right now.", fundLoad);
    // Only the list is replaced. The copied funds and the player's own form keep their last state.
    return list?.replaceChildren(box);
  }
  const [funds, copied, [own]] = found;
  const cards = funds.map((fund) =>
    cardOf(fund, copied.find(({ manager_key }) => manager_key === fund.handle_key)?.scale),
  );
  const none = el('p', 'cbox cnone', 'No funds open yet. Open yours and let the herd copy you.');
  const note = `These are the ${MAX_FUNDS} funds that most people copy, with yours and those that you copy.`;
  // The player's own and copied funds are added to the popular ones, so there can be more cards
  // than the limit. A shorter list is complete and needs no note.
  if (cards.length >= MAX_FUNDS) cards.push(el('p', 'cbox cnone', note));
  list?.replaceChildren(...(cards.length ? cards : [none]));
  showCopied(copied, funds);
  showOwnFund(own);
}

/** The most copied funds, the player's own, and those that they copy. */
export async function readFunds(name?: string) {
  // Guests have no key, so just the public board is requested for them and the other two results
  // are empty.
  const key = name && nameParameter(name);
  const [funds, copied, own] = await Promise.all([
    get<Fund[]>(
      `fund_board?select=*&order=known_followers.desc,followers.desc,value.desc&limit=${MAX_FUNDS}`,
    ),
    key ? get<CopiedFund[]>(`fund_followers?select=manager_key,scale&follower_key=eq.${key}`) : [],
    key ? get<OwnFund[]>(`funds?select=name,open&handle_key=eq.${key}`) : [],
  ]);
  const managers = copied.map(({ manager_key }) => manager_key);
  // The player's fund is on the list of rows to add only while it is open.
  if (name && own[0]?.open) managers.push(name);
  return [await withOwnRows('fund_board', 'handle_key', funds, managers), copied, own] as const;
}

function cardOf(fund: Fund, scale?: number) {
  const { name, handle, handle_key, followers, total_pct, week_pct } = fund;
  const card = el('article', 'cbox cxcard cxfund');
  const words = el('span');
  const about = el('small', null, 'managed by ');
  about.append(plink(handle), ` · ${followers} copying`);
  const title = el('b', null, name);
  // A name chosen by a player must not be changed by the browser's translation.
  title.translate = false;
  words.append(title, about);
  const week = el('small', null, 'week ');
  week.append(pct(week_pct, 1));
  const figures = el('span');
  figures.append(el('b', sgn(total_pct), pct(total_pct, 1)), week);
  card.append(words, figures);
  // Players can't copy themselves, so their own card has no controls.
  if (handle_key === me()) card.append(el('small', null, 'This is your fund.'));
  else card.append(copyRow(handle, scale));
  return card;
}

/**
 * `scale` is set only for funds that the player already copies. It decides whether the button
 * starts or stops copying, and whether a new size is sent at once or just remembered.
 */
function copyRow(manager: string, scale?: number) {
  const row = el('div', 'cxcopy');
  const size = el('select');
  size.ariaLabel = `Size of your copy of ${manager}`;
  for (const each of SCALES) size.append(new Option(`${each}% size`, String(each)));
  // The stored size wins, then one chosen earlier, then the default. Without a stored size, a
  // remembered 25 is shown, and otherwise 100.
  size.value = String(scale ?? sizes.get(manager) ?? SCALES[0]);
  const field = el('span', 'cfield');
  field.append(size);
  const message = el('p');
  message.role = 'status';
  row.append(field);
  // A scale of 0 ends the copying.
  const follow = (p_scale: 0 | 25 | 50 | 100, button: HTMLButtonElement) =>
    send({ button, message, otherwise: 'Failed.' }, async () => {
      await once('fund_follow', { ...player(), p_manager: manager, p_scale }).catch((error) => {
        // The size of the copies hasn't changed.
        if (scale) size.value = String(scale);
        // Thrown again so that `send` still learns of the failure.
        throw error;
      });
      // The redraw replaces this row and its message line, so a new copy is announced by a toast
      // and the returned message is empty.
      await fundLoad();
      if (p_scale) toast(`From now on you trade along with ${manager}.`);
      return '';
    });
  // Read at the moment of the press, not when the row is built.
  const chosen = () => Number(size.value) as 25 | 50 | 100;
  const button: HTMLButtonElement = scale
    ? v3Btn(row, 'Stop copying', () => follow(0, button), 'ghost')
    : v3Btn(row, 'Copy', () => follow(chosen(), button));
  // For funds that the player copies already, the new size applies at once.
  size.onchange = () => (scale ? follow(chosen(), button) : sizes.set(manager, chosen()));
  row.append(message);
  return row;
}

function showCopied(copied: CopiedFund[], funds: Fund[]) {
  const rows = copied.map(({ manager_key, scale }) => {
    const row = el('p', 'ckv');
    // A copied fund that isn't among the loaded ones, such as a closed one, is shown by its key.
    const handle = funds.find(({ handle_key }) => handle_key === manager_key)?.handle ?? manager_key;
    row.append(el('b', null, handle), el('span', null, `${scale}% size`));
    return row;
  });
  const none = me() ? "You don't copy anyone yet." : 'Sign in at the top right to copy a fund.';
  $('fundmine')?.replaceChildren(...(rows.length ? rows : [el('p', 'cnone', none)]));
}
