import '../../../../page/look/leisure/arcade.css';
import '../../../../page/look/leisure/play.css';
import { myKey } from '../../../map/plots/identity.ts';
import { el, updateText } from '../../../shared/elements.ts';
import { celebrate } from '../play-window.ts';

interface Game {
  box: HTMLElement;
}

const games = new Map<string, Game>();

/** Returns a game in the panel. It continues while the panel is rebuilt, and stays as the player has left it. */
export function gameOf<G extends Game>(name: string, make: () => G): G {
  const key = `${name} ${myKey()}`;
  const existing = games.get(key) as G | undefined;
  const game = existing ?? make();
  games.set(key, game);
  return game;
}

/** A box with the scene of a game, a line of text and a row for its buttons. */
export function gameBox(title = '') {
  const box = el('section', 'cbox cgame');
  const scene = el('div', 'cscene');
  const status = el('p');
  status.role = 'status';
  const buttons = el('div', 'crow');
  if (title) box.append(el('h4', null, title));
  box.append(scene, status, buttons);
  return {
    box,
    scene,
    buttons,
    say: (text: string) => updateText(status, text),
    /** Shows the result over the scene, until the next game. */
    celebrate: (prize: string, text: string) => celebrate(scene, prize, text),
    clear: () => scene.querySelector('.cprize')?.remove(),
  };
}
