import type { Meme } from '../../../../records/trading/memes.ts';
import { sfx } from '../../../core/sounds.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { mxp } from '../points.ts';
import { followingOf, mxChg, mxImg, mxSorted } from './looks.ts';
import { chosenMeme, MX, mxBag, PAGE_SIZE, type Sort } from './state.ts';
import { chooseMeme } from './ticket.ts';
import { voteButton } from './voting.ts';

const SORTS: [Sort, string][] = [
  ['hot', 'Hot'],
  ['gain', 'Gainers'],
  ['top', 'Top'],
  ['new', 'New'],
];

export function grid() {
  const column = el('div');
  const sorts = choiceOf('Order', SORTS, MX.sort, (sort) => {
    Object.assign(MX, { sort, show: PAGE_SIZE });
    drawGrid();
  });
  sorts.id = 'mxsort';
  const cards = el('div', 'mxcards');
  cards.id = 'mxgrid';
  cards.append(...Array.from({ length: 8 }, () => el('div', 'cwait')));
  column.append(sorts, cards);
  const showMore = () => {
    MX.show += PAGE_SIZE;
    drawGrid();
  };
  const more = v3Btn(column, 'Show more memes', showMore, 'ghost');
  more.id = 'mxmore';
  more.hidden = true;
  return column;
}

export function drawGrid() {
  if (!MX.loaded) return;
  const cards = mxSorted(MX.list, MX.sort).slice(0, MX.show).map(cardOf);
  const none = el('p', 'cnone', 'No memes listed yet. Make one in the Community corner and list it here.');
  $('mxgrid')?.replaceChildren(...(cards.length ? cards : [none]));
  $('mxmore')?.toggleAttribute('hidden', MX.list.length <= MX.show);
  markChosen();
}

export function markChosen() {
  const chosen = String(chosenMeme()?.meme_id);
  for (const card of document.querySelectorAll<HTMLElement>('.mxcard'))
    card.classList.toggle('on', card.dataset.meme === chosen);
}

function cardOf(meme: Meme) {
  const card = el('article', 'mxcard');
  card.dataset.meme = String(meme.meme_id);
  const choose = el('button');
  choose.type = 'button';
  const picture = el('img');
  Object.assign(picture, { loading: 'lazy', alt: meme.ticker, src: mxImg(meme.image_path) });
  const name = el('b', null, meme.ticker);
  name.translate = false;
  const change = mxChg(meme);
  const price = el('span', null, `${mxp(meme.price)} pts `);
  price.append(el('em', sgn(change), pct(change, 1)));
  choose.append(picture, name, price, el('small', null, followingOf(meme)));
  choose.onclick = () => {
    sfx('click');
    chooseMeme(meme, mxBag(meme) ? MX.act : 'buy');
    markChosen();
  };
  card.append(choose, voteButton(meme));
  return card;
}
