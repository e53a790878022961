/*
 * Draws the large opening section of the lobby: the pitch, a list of what the city offers, the
 * entry buttons and cards for other maps. Whether the player is verified decides the small print
 * and the buttons. Offers and maps are filtered first, so that the section shows only those that
 * are available. The links lead to the city by their address, and some also run a handler that
 * opens a screen or a map there.
 */
import { START_COINS } from '../../../../records/empire.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { emailScreen, verified } from '../../../core/player.ts';
import { MAPS } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { holding, isOffered } from '../../../panel/promises.ts';
import { showScreen } from '../../../panel/screens.ts';
import { $, el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { setIf } from '../set-if.ts';

/** Milliseconds until the city is open and has loaded its map. */
const CITY_OPENS = 700;

/**
 * The number is both looked up in MAPS and handed to the city when a card is pressed. The picture
 * is a file name without folder or ending.
 */
const worlds = [
  { number: 2, title: '🏡 The Village', about: 'Homes with big gardens', picture: 'lot-house-day' },
  { number: 1, title: '🌴 Zare Vurez', about: 'The island for the wealthy', picture: 'lot-plane-day' },
];

/** What the city offers. Each line needs the screen with this key. */
const offers = {
  build: 'Land and shops of your own',
  stocks: 'Stocks for city coins',
  mkt: 'A market of players',
  clans: 'Clans and their wars',
  korl: 'Rare buildings for $KORL',
  prizes: 'AVAX to win every week',
};

export function showHero() {
  // The verified state goes along with the builder, because the texts and buttons inside depend on
  // it.
  setIf($('bchero'), verified(), () => {
    const words = el('div');
    words.append(
      el('em', null, 'New update · free to play'),
      el('h2', null, 'Build your own city empire'),
      el('p', null, about()),
      offerList(),
      entryButtons(),
    );
    const sub = el(
      'small',
      null,
      verified()
        ? 'Your city is waiting · rent keeps building up while you are away'
        : `Start with ${pts(START_COINS)} free coins · no wallet needed · plays in your browser and on Android`,
    );
    sub.id = 'bchsub';
    words.append(sub);
    const cards = el('nav', 'bchworlds');
    cards.ariaLabel = 'Other maps';
    // A world whose number MAPS doesn't have gets no card.
    cards.append(...worlds.filter(({ number }) => MAPS.has(number)).map(worldCard));
    return [words, cards];
  });
}

function about() {
  return holding([
    'Buy land, open businesses and build houses on a map that all players share.',
    { launch: 'trade on Rampway and Bourseway without leaving the city' },
    { prizes: 'the top 3 empires and the best clan win AVAX every week' },
  ]);
}

function offerList() {
  const list = el('ul');
  // The lines appear in the order in which offers lists them.
  for (const [screen, text] of Object.entries(offers))
    if (isOffered(screen)) list.append(el('li', null, text));
  return list;
}

function entryButtons() {
  const row = el('div', 'crow');
  const play = el('a', 'btn', verified() ? '▶ Continue my city' : '▶ Play Korl Zezo');
  play.id = 'bchplay';
  play.href = '#city';
  row.append(play);
  // Verified players already have an account, so they get no button for logging in or signing up.
  if (!verified()) {
    const screen = emailScreen();
    // Looks for korlAcct at the moment of the press, so it is also found if it was set after
    // drawing. The screen, in contrast, was chosen while drawing.
    const join = () => (globalThis.korlAcct ? globalThis.korlAcct.open(screen) : signIn());
    v3Btn(row, screen === 'login' ? 'Log in' : 'Create free account', join, 'ghost').id = 'bchsign';
  }
  const help = el('a', 'btn sm ghost', 'How to play');
  help.href = '#city';
  // The handler doesn't cancel the link, so a press both goes to the city and opens the guide.
  help.onclick = () => showScreen('guide');
  row.append(help);
  return row;
}

function worldCard({ number, title, about, picture }: (typeof worlds)[number]) {
  const card = el('a', 'bchwc cq');
  card.href = '#city';
  card.dataset.w = String(number);
  const image = el('img');
  // The empty alternative text marks the picture as decoration, since the title beside it already
  // names the map.
  Object.assign(image, { src: `/vobblehall/pictures/${picture}.webp`, alt: '' });
  card.append(image, el('b', null, title), el('small', null, about));
  // The link itself opens the city, and the map is requested only after the delay. If the city
  // hasn't defined its function by then, nothing more happens.
  card.onclick = () => void setTimeout(() => globalThis.__bcWorld?.(number), CITY_OPENS);
  return card;
}
