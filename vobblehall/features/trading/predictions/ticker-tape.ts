import { curTab, tab } from '../../../core/page/tabs.ts';
import { el } from '../../../shared/elements.ts';
import { themeNow, tv } from '../charts/frames.ts';
import { readWeek, WEEK } from './week.ts';

/** The sections that show the tape. */
const PAGES = ['home', 'play', 'desk', 'blitz', 'memes', 'create', 'brainstorm', 'terminal'];
const AVAX = { proName: 'BINANCE:AVAXUSDT', title: 'AVAX' };

/** Adds a ticker with the week's stocks, if the city uses real prices. */
export function install() {
  if (!SETTINGS.realStocks) return;
  const tape = el('div');
  tape.id = 'tape';
  tape.hidden = true;
  document.querySelector('main')?.prepend(tape);
  const show = () => {
    tape.hidden = !PAGES.includes(curTab);
    if (!tape.hidden && !tape.hasChildNodes()) return fill(tape);
  };
  tab.after('ticker tape', show);
  void show();
}

async function fill(tape: HTMLElement) {
  // Adds a child at once, so that concurrent calls don't start it again.
  tape.append(el('span'));
  if (!WEEK.stocks.length) await readWeek();
  const symbols = WEEK.stocks.map(({ symbol, tv: proName }) => ({ proName, title: symbol }));
  const isThere = await tv(tape, 'ticker-tape', {
    symbols: [...symbols, AVAX],
    showSymbolLogo: true,
    isTransparent: true,
    displayMode: 'adaptive',
    colorTheme: themeNow(),
  });
  if (!isThere) tape.replaceChildren();
}
