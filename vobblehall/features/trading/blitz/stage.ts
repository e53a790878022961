import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import type { Game } from './rules.ts';
import { LIVES } from './rules.ts';

export function makeStage(call: (up: boolean) => void) {
  const stage = el('div', 'bzstage');
  const figures = el('div', 'bzhud');
  const [score, combo, streak] = ['Score', 'Combo', 'Streak'].map((name) => {
    const figure = el('p');
    const value = el('b');
    figure.append(el('small', null, name), value);
    figures.append(figure);
    return value;
  });
  const hearts = el('p', 'bzlives');
  hearts.role = 'img';
  figures.append(hearts);

  const symbol = el('p', 'bzsym');
  const plot = el('div', 'bzplot');
  const canvas = el('canvas');
  canvas.role = 'img';
  canvas.ariaLabel = 'A price up to now. What follows is hidden.';
  plot.append(canvas);
  const time = el('div', 'bztime');
  const left = el('i');
  time.append(left);

  const buttons = el('div', 'bzcalls');
  const choices = [true, false].map((up) => {
    const button = el('button', up ? 'btn bzup' : 'btn bzdown', up ? '▲ Divo' : '▼ Bear');
    button.type = 'button';
    button.append(el('kbd', null, up ? '↑' : '↓'));
    button.onclick = () => call(up);
    buttons.append(button);
    return button;
  });
  const status = el('p', 'bzsaid');
  status.role = 'status';
  stage.append(figures, symbol, plot, status, time, buttons);

  return {
    stage,
    canvas,
    plot,
    figures(game: Game) {
      score?.replaceChildren(pts(game.score));
      combo?.replaceChildren(`×${game.combo}`);
      streak?.replaceChildren(String(game.streak));
      hearts.ariaLabel = `${game.lives} of ${LIVES} lives`;
      hearts.replaceChildren(
        ...Array.from({ length: LIVES }, (_, index) => el('i', index < game.lives ? null : 'off', '♥')),
      );
    },
    title(name: string, about: string) {
      plot.querySelector('.bzpop')?.remove();
      symbol.replaceChildren(el('b', null, name), ' ', el('small', null, about));
    },
    say(text: string, classes = '') {
      status.className = `bzsaid ${classes}`;
      status.textContent = text;
    },
    time(part: number) {
      left.style.scale = `${Math.max(0, part)} 1`;
      time.classList.toggle('short', part < 0.3);
    },
    open(isOpen: boolean) {
      for (const button of choices) button.disabled = !isOpen;
    },
    /** Shows a short text over the chart, such as the points. */
    pop(text: string, classes: string) {
      const label = el('b', `bzpop ${classes}`, text);
      // Golf uses the same word for another thing, so this needs its own translation.
      if (text === 'MISS') label.dataset.meant = 'Missed the call';
      plot.append(label);
      if (classes !== 'dn') return;
      stage.classList.remove('shake');
      // Forces a reflow, to restart the animation.
      void stage.offsetWidth;
      stage.classList.add('shake');
    },
  };
}

export type Stage = ReturnType<typeof makeStage>;
