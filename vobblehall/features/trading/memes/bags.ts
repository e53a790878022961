import type { MemeShares, MemeTrade } from '../../../../records/trading/memes.ts';
import { plink } from '../../../core/identity/profile.ts';
import { handle } from '../../../core/player.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { ago, pct, pts, sgn } from '../../../shared/format.ts';
import { markChosen } from './grid.ts';
import { mxImg } from './looks.ts';
import { MX } from './state.ts';
import { chooseMeme } from './ticket.ts';

const SIDES = [
  ['bags', 'My bags'],
  ['floor', 'Meme floor'],
] as const;

export function sidePanel() {
  const panel = el('section', 'cbox');
  const sides = choiceOf<typeof MX.side>('Show', SIDES, MX.side, (side) => {
    MX.side = side;
    drawSide();
  });
  sides.id = 'mxside';
  const [bags, feed] = [el('ol'), el('ol')];
  bags.id = 'mxbags';
  feed.id = 'mxfeed';
  feed.hidden = true;
  panel.append(sides, bags, feed);
  return panel;
}

export function drawSide() {
  const [bags, feed] = [$('mxbags'), $('mxfeed')];
  bags?.toggleAttribute('hidden', MX.side !== 'bags');
  feed?.toggleAttribute('hidden', MX.side !== 'floor');
  if (!MX.loaded) return;
  const noBags = handle()
    ? 'No meme shares yet. Find a meme you believe in and buy in early.'
    : 'Sign in at the top right to start collecting meme shares.';
  bags?.replaceChildren(...(MX.bags.length ? MX.bags.map(bagRow) : [el('li', 'cnone', noBags)]));
  const noTrades = el('li', 'cnone', 'No meme trades yet.');
  feed?.replaceChildren(...(MX.feed.length ? MX.feed.map(tradeRow) : [noTrades]));
}

function bagRow(bag: MemeShares) {
  const row = el('li');
  const choose = el('button');
  choose.type = 'button';
  const picture = el('img');
  Object.assign(picture, { alt: '', src: mxImg(bag.image_path) });
  const words = el('span');
  const name = el('b', null, bag.ticker);
  name.translate = false;
  words.append(name, el('small', null, `${bag.qty.toFixed(1)} shares · ${pts(bag.value)} pts`));
  choose.append(picture, words, el('em', sgn(bag.pnl_pct), pct(bag.pnl_pct, 1)));
  choose.onclick = () => {
    chooseMeme(bag, 'sell');
    markChosen();
  };
  row.append(choose);
  return row;
}

function tradeRow({ handle: trader, action, ticker, amount, pnl_pct, created_at }: MemeTrade) {
  const row = el('li');
  const result = pnl_pct === null ? '' : ` (${pct(pnl_pct, 1)})`;
  const text = el('span', sgn(pnl_pct));
  text.append(plink(trader));
  text.append(` ${action === 'buy' ? 'bought' : 'sold'} ${ticker} · ${pts(amount)} pts${result}`);
  row.append(text, el('small', null, ago(created_at)));
  return row;
}
