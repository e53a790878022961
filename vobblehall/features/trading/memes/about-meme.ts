import { START } from '../../../../records/trading/desk.ts';
import { MAX_MEME_POINTS, type Meme } from '../../../../records/trading/memes.ts';
import { plink } from '../../../core/identity/profile.ts';
import { handle } from '../../../core/player.ts';
import { el } from '../../../shared/elements.ts';
import { pct, pts, sgn } from '../../../shared/format.ts';
import { D } from '../desk/account.ts';
import { mxp } from '../points.ts';
import { mxChg, mxImg } from './looks.ts';
import { mxBag } from './state.ts';

type Fact = [label: string, text: string, classes?: string];

export function aboutMeme(meme: Meme) {
  const bag = mxBag(meme);
  const facts: Fact[] = [
    ['Votes · holders', `${pts(meme.likes)} · ${pts(meme.holders)}`],
    ['Your shares', bag ? `${bag.qty.toFixed(1)} · ${pts(bag.value)} pts` : 'none'],
  ];
  if (bag) facts.push(['Your profit', pct(bag.pnl_pct, 1), sgn(bag.pnl_pct)]);
  return [headOf(meme), cashFacts(facts)];
}

function headOf(meme: Meme) {
  const head = el('header');
  const picture = el('img');
  Object.assign(picture, { alt: meme.ticker, src: mxImg(meme.image_path) });
  const name = el('h3', null, meme.ticker);
  name.translate = false;
  const maker = el('small', null, 'by ');
  maker.append(plink(meme.handle));
  const change = mxChg(meme);
  const price = el('p', null, `${mxp(meme.price)} pts `);
  price.append(el('em', sgn(change), `${pct(change, 1)} 24h`));
  const words = el('div');
  words.append(name, maker, price);
  head.append(picture, words);
  return head;
}

/** A list of facts that ends with the player's cash. */
export function cashFacts(facts: Fact[] = []) {
  const list = el('dl');
  for (const [label, text, classes] of [
    ...facts,
    ['Your cash', handle() ? `${pts(cash())} pts` : 'add your X name'] as Fact,
  ])
    list.append(el('dt', null, label), el('dd', classes, text));
  return list;
}

function cash() {
  return D.acct?.cash ?? START;
}

export function maxPoints(meme: Meme) {
  const bag = mxBag(meme);
  const paid = bag ? bag.value / (1 + bag.pnl_pct / 100) : 0;
  // Adds a tiny amount, as the sum may be rounded down.
  return Math.floor(Math.max(0, Math.min(cash(), MAX_MEME_POINTS - paid + 1e-6)));
}
