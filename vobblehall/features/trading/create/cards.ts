/*
 * Draws a list of cards for any kind of row: the caller's `card` turns a row into texts and
 * figures, and its `select` handles a tap. No selection is kept here; the selected id comes with
 * each call, and the list is built anew.
 */
import { KORLB } from '../../../core/badges/badges.ts';
import { sfx } from '../../../core/sounds.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { mxp } from '../points.ts';

const MAX_CARDS = 60;
/** Pixels. In narrower windows, the trade box is below the list. */
const NARROW = 980;

interface Card {
  logo?: HTMLElement | undefined;
  title: string;
  parts: (HTMLElement | string)[];
  price: number;
  change: number;
}

interface List<Row> {
  list: string;
  trade: string;
  rows: Row[];
  none: string;
  selected: number | null;
  /** Whether the first three get medals. */
  isRanked: boolean;
  card(row: Row): Card;
  select(id: number): void;
}

/** Shows a list of cards. A tap selects one for the trade box. */
export function showCards<Row extends { id: number }>(list: List<Row>) {
  // The rest is cut off, so the rows have to arrive sorted.
  const cards = list.rows.slice(0, MAX_CARDS).map((row, index) => {
    const card = cardOf(list.card(row));
    card.ariaPressed = String(row.id === list.selected);
    // Medals go by position alone, which only makes sense if the rows are sorted by rank. The
    // title's `b` comes before the price's, so it is the one found.
    if (list.isRanked && index < 3) card.querySelector('b')?.prepend(medal(index + 1));
    card.onclick = () => {
      list.select(row.id);
      sfx('click');
      // Selecting may already have redrawn the page, so the box is looked up only now.
      if (window.innerWidth < NARROW) $(list.trade)?.scrollIntoView({ behavior: 'smooth', block: 'start' });
    };
    return card;
  });
  $(list.list)?.replaceChildren(...(cards.length ? cards : [el('p', 'cbox cnone', list.none)]));
}

function cardOf({ logo, title, parts, price, change }: Card) {
  const card = el('button', 'cxcard');
  card.type = 'button';
  const words = el('span');
  const name = el('b', null, title);
  name.translate = false;
  words.append(name, ...parts);
  const figures = el('span');
  figures.append(el('b', null, mxp(price)), el('em', sgn(change), pct(change, 1)));
  if (logo) card.append(logo);
  card.append(words, figures);
  return card;
}

function medal(place: number) {
  const picture = el('i', 'cxmedal');
  picture.innerHTML = KORLB.medal(place, 16);
  return picture;
}
