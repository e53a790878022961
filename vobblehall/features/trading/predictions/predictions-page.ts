import '../../../../page/look/trading/predictions.css';
import { ERR } from '../../../core/errors.ts';
import { loadRound } from '../../../core/page/page-calls.ts';
import { curTab } from '../../../core/page/tabs.ts';
import { showFailure } from '../../../panel/kit.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { deskPrice, deskPricesLoaded, readDeskPrices } from '../prices.ts';
import { setIf } from '../set-if.ts';
import { showPrices } from './card-parts.ts';
import { showCards } from './cards.ts';
import { DRAFTS, startedDrafts, TOP } from './draft.ts';
import { usedTop } from './fields.ts';
import { showLast } from './results.ts';
import { status } from './status.ts';
import { count, submitBar } from './submit.ts';
import { takesPicks, WEEK, weekLoaded } from './week.ts';

const OPEN =
  "Pick Long if you think a stock closes higher on Friday than Monday's open, or Short if you think it closes lower. Add leverage and price targets for more points. The earlier you predict, the more your points are worth.";
const CLOSED = 'Predictions for this week are closed. The next round opens as soon as this one is settled.';

/** The state for which the cards were built. */
let built = { round: 0, isOpen: false };
/** Predictions that the player hadn't sent when the round closed. */
let unsent: string[] = [];

export function install() {
  Object.assign(ERR, {
    picks_closed: 'The opening bell has rung. The next round opens on Friday.',
    top_pick_used: 'You already have a top pick this week.',
    bad_range: 'The week high must be above the week low.',
  });
  const ifOpen = (run: () => unknown) => () => curTab === 'play' && WEEK.hasFinished && run();
  weekLoaded.after('page of predictions', ifOpen(render));
  deskPricesLoaded.after('page of predictions', ifOpen(showPrices));
  setInterval(
    ifOpen(() => {
      if (built.isOpen && !takesPicks()) render();
      else status();
    }),
    1000,
  );
}

export function showPage() {
  if (!$('stocks')) build();
  if (WEEK.hasFinished) render();
  if (WEEK.hasFailed) loadRound();
  if (!WEEK.stocks.some(({ symbol }) => deskPrice(symbol))) readDeskPrices();
}

function build() {
  const chips = el('div', 'pchips');
  chips.id = 'status';
  const about = el('p', 'blead');
  about.id = 'playsub';
  const stocks = el('div', 'pgrid');
  stocks.id = 'stocks';
  stocks.append(el('div', 'cwait'), el('div', 'cwait'), el('div', 'cwait'));
  const last = el('section');
  last.id = 'last';
  last.hidden = true;
  $('play')?.prepend(el('h2', null, 'Predict'), about);
  $('play')?.append(chips, stocks, submitBar(), last);
}

/** Updates the page. When the round closes, drops all drafts and notifies the player. */
function render() {
  const { round, hasFailed } = WEEK;
  const isOpen = takesPicks();
  if (built.round !== round?.id || !isOpen) {
    unsent = isOpen ? [] : [...unsent, ...startedDrafts()];
    DRAFTS.clear();
    TOP.symbol = undefined;
  }
  // Another device may have sent them.
  unsent = unsent.filter((symbol) => !WEEK.mine.has(symbol));
  // Another device may have marked the week's top pick.
  if (usedTop()) TOP.symbol = undefined;
  built = { round: round?.id ?? 0, isOpen };
  // Small screens hide explanations, but show why predictions are closed. An unloaded round may be open.
  const closed = hasFailed && !round ? '' : unsent.length ? `${CLOSED} ${unsentText()}` : CLOSED;
  say($('playsub'), isOpen ? OPEN : closed, isOpen ? 'blead' : '');
  const none = WEEK.last
    ? "The next round opens soon. Check back after Friday's closing bell!"
    : 'The first round opens in a minute.';
  const grid = $('stocks');
  if (hasFailed) setIf(grid, 'away', () => [failureBox()]);
  else if (grid && round) showCards(grid);
  else setIf(grid, none, () => [el('p', 'cnone', none)]);
  status();
  count();
  showPrices();
  void showLast();
}

function failureBox() {
  const box = el('div');
  showFailure(box, "The Vobble market can't be reached right now. Try again later.", loadRound);
  return box;
}

function unsentText() {
  return unsent.length === 1
    ? 'You had begun a pick that was not locked in: it does not count.'
    : `You had begun ${unsent.length} picks that were not locked in: they do not count.`;
}
