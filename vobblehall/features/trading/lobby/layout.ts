/*
 * Builds the frame of the lobby once, mostly as empty boxes whose ids let other modules find and
 * fill them. Showing the hero, the leaders and the trading floor therefore depends on build having
 * run. The coin and the pot already exist on the page and are moved into the prize card instead of
 * being created.
 */
import { TABS } from '../../../core/page/tabs.ts';
import { $, el } from '../../../shared/elements.ts';
import { winsAvax } from '../../../shared/real.ts';

/**
 * The keys are names of tabs, and serve as link addresses too.
 */
const GAMES = { play: 'Make my picks', desk: 'Open the Dozi Dure', blitz: 'Play Blitz' };

export function build() {
  const home = $('home');
  const pot = $('pzbar');
  const coin = home?.querySelector('.hcoin');
  // Builds all or nothing. If an element is missing, no bchero box appears either, so the lobby
  // tries again the next time it is shown.
  if (!home || !pot || !coin) return;
  const top = el('div', 'lbthree');
  // Appending the coin and the pot inside prizeCard takes them out of their old places.
  top.append(boxOf('hplayer'), prizeCard(coin, pot), boxOf('htimeline'));
  const mood = el('div');
  mood.id = 'mstrip';
  const today = el('div', 'lbstack');
  today.append(boxOf('missbar'), boxOf('hblitz'));
  const goals = el('div', 'lbtwo');
  goals.append(today, boxOf('road'));
  const modes = el('nav');
  modes.id = 'hmodes';
  modes.ariaLabel = 'Play now';
  const trade = el('div', 'lbtwo');
  trade.append(
    listBox('Best traders this week', 'hlead', 'All leaders ›', '#boards'),
    listBox('Live trading floor', 'hfeed', 'Trade ›', '#desk'),
  );
  const games = el('h3', null, 'Play now ');
  games.append(el('small', null, 'Pick a game'));
  // The order of the arguments is the order on the page. The hero box gets an empty class, so it
  // doesn't look like the other boxes.
  home.append(boxOf('bchero', ''), top, mood, games, modes, goals, trade);
}

function boxOf(id: string, classes = 'cbox') {
  const box = el('section', classes);
  box.id = id;
  return box;
}

/** The page always contains the pot and the time left, since the strip above the map repeats them. */
function prizeCard(coin: Element, pot: HTMLElement) {
  const card = boxOf('hprize', 'cbox awning');
  card.hidden = !winsAvax();
  const tag = el('small', null, 'Free-to-play · Weekly AVAX prizes');
  tag.id = 'hweek';
  const title = el('h3', null, 'Become the ');
  title.append(el('em', 'gold', 'Rozo Vadodi Vevuda'));
  const links = el('div', 'crow');
  for (const [id, text] of Object.entries(GAMES)) {
    // Games whose tab isn't available get no link.
    if (!TABS.has(id)) continue;
    // The first link that is really added gets the strong style. Without "play", that would be
    // "desk".
    const link = el('a', links.hasChildNodes() ? 'btn sm ghost' : 'btn sm', text);
    link.href = `#${id}`;
    links.append(link);
  }
  const split = el('a', null, "How it's split ›");
  split.href = '#boards';
  const shares = el('div', 'lbshares');
  // The shares are percentages and add up to 100: 30 + 20 + 10 + 40.
  for (const [name, share] of Object.entries({ '1st': 30, '2nd': 20, '3rd': 10, Clan: 40 })) {
    const part = el('p');
    const amount = el('small', 'gold');
    // The amount has no text yet. Its share is stored on the element, so that the sum can be
    // worked out from the pot.
    amount.dataset.share = `${share}`;
    part.append(el('b', null, `${share}%`), amount, el('small', null, name));
    shares.append(part);
  }
  const note = 'The top 3 empires and the best clan win AVAX every week.';
  const paid = el('p', null, 'Weekly prize pot ');
  paid.append(el('i', 'lbtag', 'Paid in AVAX'));
  card.append(coin, tag, title, links, paid, pot, shares, split, el('small', null, note));
  return card;
}

/** A list with a link to a page with more. */
function listBox(title: string, id: string, linkText: string, address: string) {
  const box = el('section', 'cbox');
  const list = el('ol', 'clist');
  list.id = id;
  // Holds the place until the list gets its rows.
  list.append(el('li', 'cwait'));
  const link = el('a', null, linkText);
  link.href = address;
  const head = el('header', 'lbhead');
  head.append(el('h3', null, title), link);
  box.append(head, list);
  return box;
}
