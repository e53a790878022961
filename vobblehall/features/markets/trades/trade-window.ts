import type { PlotTile } from '../../../../records/city.ts';
import { shownOn, TRADE, type TradedPlot } from '../../../../records/markets/trades.ts';
import { takesPartners } from '../../../../records/money/partners.ts';
import { taxes } from '../../../../records/money/taxes.ts';
import { rpc } from '../../../core/backend.ts';
import { textOf } from '../../../core/errors.ts';
import { toast } from '../../../core/message.ts';
import { verified } from '../../../core/player.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { myKey, v3Mine } from '../../../map/plots/identity.ts';
import type { Plot } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { amountField } from '../../../panel/amount-field.ts';
import { coins } from '../../../panel/coins.ts';
import { itemIcon } from '../../../panel/item-tile.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { DISCARD_QUESTION, isWritten, leaveDialog, showDialog } from '../../../shared/dialog.ts';
import { el, updateText } from '../../../shared/elements.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { dueToPartners, itemOf } from '../../land/building-rules.ts';
import { withEarnings } from '../../land/earnings.ts';
import { signInAction } from '../../land/join.ts';
import { plotIcon } from '../../land/plot-row.ts';
import { placeOf } from '../property/listed.ts';
import { lotName, lotsOf, plotsIn, showGoods } from './lots.ts';
import { ownTrades } from './own-trades.ts';
import { whyNotTake } from './taking.ts';

/** The plots that are shown at first, so that the dialog opens quickly. */
const INITIAL_PLOTS = 120;

interface Side {
  lots: Set<PlotTile>;
  /** For each plot, the line which says that the other player can't take it. */
  locks: Map<PlotTile, HTMLElement>;
  coins(): number;
  /** Shows the current plots, and keeps the selection. */
  renew(): void;
}

/** Opens the dialog for a new trade. `preselected` is a plot of the other player. */
export function tradeWith(other: string, preselected?: Plot) {
  if (!verified()) return toast('Sign in first', false, signInAction);
  const dialog = el('dialog', 'trs');
  dialog.ariaLabel = `Trade with ${other}`;
  const content = el('div');
  const header = el('header');
  header.append(el('h3', null, `🤝 Trade with ${other}`));
  const close = v3Btn(header, '×', () => leaveDialog(dialog), 'ghost');
  close.ariaLabel = 'Close';
  const rules = `Pick what you give and what you want. Nothing moves until ${other} accepts; then everything swaps at once. ${taxes.sale}% of the coins goes to the city.`;
  content.append(header, el('p', null, rules));
  dialog.append(content);

  const ownSide = addSide(content, 'You give', 'Coins you give', myKey());
  content.querySelector('.cfield')?.after(limitWith(other));
  const otherSide = addSide(content, `${other} gives`, 'Coins you want', other, preselected);
  const summary = el('div', 'trsum');
  summary.role = 'status';
  const footer = el('div', 'trsend');
  const note = el('input');
  Object.assign(note, {
    maxLength: TRADE.letters,
    placeholder: 'Message (optional)',
    ariaLabel: 'Message (optional)',
    autocomplete: 'off',
  });
  const field = el('label', 'cfield');
  field.append(note);
  footer.append(summary, field);
  const isEmpty = () => [ownSide, otherSide].every((side) => !side.lots.size && !side.coins());
  v3Btn(footer, 'Send trade offer', async (button) => {
    if (reportInvalidNumber(content)) return;
    if (isEmpty()) return toast('Add something to the trade');
    const offer = {
      p_to: other,
      p_give_plots: pairsOf(ownSide),
      p_get_plots: pairsOf(otherSide),
      p_give_coins: ownSide.coins(),
      p_get_coins: otherSide.coins(),
      p_note: note.value.trim(),
      p_shown: [...otherSide.lots].map(shownOn),
    };
    const onRefusal = async (refusal: unknown) => {
      if (textOf(refusal) === 'trade_changed') await showNewLots();
      return null;
    };
    if (!(await zezoAct('empire_trade_offer', offer, `🤝 Offer sent to ${other}`, button, onRefusal))) return;
    dialog.close();
    ownTrades.changed();
  });
  content.append(footer);

  const update = () => {
    summary.replaceChildren();
    showSummary(summary, 'You give', ownSide);
    summary.append(el('span', null, '⇄'));
    showSummary(summary, 'You get', otherSide);
    const ownRefusal = lock(otherSide, 'you', whyNotTake(myKey(), ownSide.lots, otherSide.lots));
    const otherRefusal = lock(ownSide, 'them', whyNotTake(other, otherSide.lots, ownSide.lots));
    const refusal = ownRefusal ?? (otherRefusal && `trade_${otherRefusal}_them`);
    if (refusal) summary.append(el('small', null, `🔒 ${cErr(refusal)}`));
  };
  const showNewLots = async () => {
    await zezoLoad(true);
    otherSide.renew();
    update();
  };
  content.oninput = update;
  content.onclick = update;
  update();
  const choice = () => JSON.stringify([ownSide, otherSide].map(pairsOf));
  const first = choice();
  showDialog(dialog, () => (isWritten(dialog) || choice() !== first) && DISCARD_QUESTION);
}

export function install() {
  pictureArrived.after('trade window', renewPictures);
}

/** Adds the pictures that weren't loaded when the tiles were created. */
function renewPictures() {
  for (const lot of document.querySelectorAll<HTMLElement>('.trk[data-item]:not([data-item=""])'))
    lot.querySelector('img')?.replaceWith(itemIcon(lot.dataset.item ?? ''));
}

function pairsOf({ lots }: Side) {
  return [...lots].map(({ x, y }) => [x, y]);
}

function addSide(
  content: HTMLElement,
  title: string,
  placeholder: string,
  owner: string,
  preselected?: Plot,
): Side {
  const section = el('section');
  section.append(el('h4', null, title));
  content.append(section);
  const read = amountField(section, placeholder, { least: 0, empty: 0 });
  const list = el('div', 'trlots');
  section.append(list);
  const side: Side = {
    lots: new Set(),
    locks: new Map(),
    coins: () => read() || 0,
    renew: () => showLots(list, side, owner, [...side.lots]),
  };
  showLots(list, side, owner, preselected ? [preselected] : []);
  return side;
}

function showLots(list: HTMLElement, side: Side, owner: string, preselected: Plot[]) {
  side.lots.clear();
  side.locks.clear();
  list.replaceChildren();
  const offered = lotsOf(owner);
  if (!offered.length) list.append(el('small', null, 'No plots.'));
  const isWanted = (tile: PlotTile) => preselected.some(({ x, y }) => x === tile.x && y === tile.y);
  const isFirst = (tile: PlotTile, index: number) => index < INITIAL_PLOTS || isWanted(tile);
  for (const tile of offered.filter(isFirst)) {
    const lot = lotTile(tile, side);
    list.append(lot);
    if (!isWanted(tile)) continue;
    lot.click();
    list.prepend(lot);
  }
  const others = offered.filter((tile, index) => !isFirst(tile, index));
  const showAll = () => all.replaceWith(...others.map((tile) => lotTile(tile, side)));
  const all = v3Btn(list, `Show all ${offered.length}`, showAll, 'ghost');
  all.hidden = !others.length;
}

/** Shows how much more the player can give than they get. The server limits such gifts. */
function limitWith(other: string) {
  const line = el('small');
  const show = (most: number | null) => {
    if (most === null) return;
    const limit = most
      ? `You can give up to ${coins(most)} more than you get.`
      : "You can't give more than you get yet.";
    line.textContent = `${limit} It grows with the rent of you both.`;
  };
  // The name may be misspelt, which the player should know before they choose anything.
  rpc('empire_may_give', { p_to: other }).then(show, (error) => {
    line.textContent = cErr(error);
  });
  return line;
}

/** Marks the plots that the other player can't take now. Returns the refusal for the first one that is selected. */
function lock({ lots, locks }: Side, player: string, whyNot: ReturnType<typeof whyNotTake>) {
  let first: string | null = null;
  for (const [tile, line] of locks) {
    const refusal = whyNot(tile);
    updateText(line, refusal ? `🔒 Not for ${player} yet` : '');
    if (lots.has(tile)) first ??= refusal;
  }
  return first;
}

function lotTile(tile: PlotTile, { lots: chosen, locks }: Side) {
  const { item } = tile;
  const position = placeOf(tile);
  const lot = el('button', 'trk');
  lot.type = 'button';
  lot.dataset.item = item ?? '';
  lot.title = `${lotName(item)} on plot ${position}`;
  lot.ariaPressed = 'false';
  const plots = plotsIn(tile);
  const text = el('span');
  const due = dueToPartners(tile);
  const partners = due ? ` · its partners get ${coins(due)} back from you` : '';
  const line = withEarnings(`${position}${plots > 1 ? ` · ${plots} plots` : ''}`, tile) + partners;
  const about = el('small', null, line);
  const locked = el('small');
  locks.set(tile, locked);
  text.append(el('b', null, lotName(item)), about, locked);
  if (!v3Mine(tile)) lot.addEventListener('click', () => addPartners(about, tile), { once: true });
  lot.append(plotIcon(tile, item), text);
  lot.onclick = () => {
    const count = [...chosen].reduce((sum, each) => sum + plotsIn(each), plots);
    if (!chosen.delete(tile)) {
      if (count > TRADE.plots) return toast(`Max ${TRADE.plots} plots per side`);
      chosen.add(tile);
    }
    lot.classList.toggle('on', chosen.has(tile));
    lot.ariaPressed = String(chosen.has(tile));
  };
  return lot;
}

/** Partners stay with a business when it changes hands. */
async function addPartners(about: HTMLElement, { x, y, item }: PlotTile) {
  if (!item || !takesPartners(itemOf(item))) return;
  const partners = await rpc('empire_partners_at', { p_x: x, p_y: y }).catch(() => []);
  const shared = partners.reduce((sum, { pct }) => sum + pct, 0);
  if (shared) about.append(` · partners get ${shared}%`);
}

function showSummary(summary: HTMLElement, title: string, { lots, coins }: Side) {
  const plots = [...lots].map(({ x, y, item = null }): TradedPlot => [x, y, item]);
  showGoods(summary, title, plots, coins());
}
