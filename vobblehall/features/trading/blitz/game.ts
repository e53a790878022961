import { confetti } from '../../../core/confetti.ts';
import { lab } from '../../../core/page/prices.ts';
import { sfx } from '../../../core/sounds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { buzz } from '../../../shared/buzz.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { bzDraw } from './picture.ts';
import { type BlitzQuestion, bzPrep, takeQuestion } from './question.ts';
import { countGame, keepScore } from './record.ts';
import { type Game, gameAfter, START, STREAK_TO_CELEBRATE } from './rules.ts';
import { gameOverScreen, sidePanels, startScreen } from './screens.ts';
import { makeStage, type Stage } from './stage.ts';

const REVEAL = 700;
/** Milliseconds for which a result is shown. */
const RESULT_MS = { right: 1100, wrong: 1500 };
/** Milliseconds for which the result ignores taps, as the player may still be tapping the answer buttons. */
const BUTTON_DELAY_MS = 500;
const COLOURS = { up: '#2fbf71', down: '#ff5d5e' };

export const BZ = {
  state: 'idle' as 'idle' | 'play' | 'over',
  game: START,
  q: undefined as BlitzQuestion | undefined,
  /** When the time for the question started; undefined if there is none to answer. */
  t0: undefined as number | undefined,
  isPaused: false,
};

let stage: Stage | undefined;
let soon: ReturnType<typeof setTimeout>;
/** Ignores charts that arrive after their game. */
const newRequest = requestOrder();

function show(state: typeof BZ.state, ...content: Node[]) {
  BZ.state = state;
  // On phones, the game fills the screen.
  $('blitz')?.setAttribute('data-state', state);
  $('bz')?.replaceChildren(...content);
}

export function bzBegin() {
  countGame();
  bzSide();
  stage = makeStage(bzPick);
  Object.assign(BZ, { game: START, q: undefined, isPaused: false });
  show('play', stage.stage);
  stage.figures(BZ.game);
  window.scrollTo(0, 0);
  void bzNext();
}

async function bzNext() {
  const playing = stage;
  if (!playing) return;
  BZ.q = undefined;
  playing.open(false);
  playing.title('…', 'loading a chart');
  playing.say('');
  playing.time(1);
  const { isLatest } = newRequest();
  const question = await takeQuestion();
  if (!isLatest() || BZ.isPaused) return;
  if (!question) return showNoPrices(playing);
  BZ.q = question;
  void bzPrep();
  ask(playing, question);
}

function ask(playing: Stage, { sym, name, win }: BlitzQuestion) {
  playing.title(lab(sym), `${name} · last 14 days`);
  bzDraw(playing.canvas, win);
  playing.open(true);
  BZ.t0 = performance.now();
  requestAnimationFrame(bzTick);
}

function showNoPrices(playing: Stage) {
  BZ.state = 'idle';
  playing.title('No market data right now', '');
  playing.say('Try again in a minute.');
  v3Btn(playing.plot, 'Try again', bzBegin);
}

/** The share of the time that is left. */
function left() {
  return BZ.t0 === undefined ? 1 : 1 - (performance.now() - BZ.t0) / BZ.game.limit;
}

function bzTick() {
  if (BZ.t0 === undefined) return;
  stage?.time(left());
  if (left() <= 0) bzPick();
  else requestAnimationFrame(bzTick);
}

/** Answers that the price goes up or down. Undefined if the time is over. */
export function bzPick(up?: boolean) {
  const { q: question } = BZ;
  if (!stage || !question || BZ.t0 === undefined) return;
  const before = BZ.game;
  const isRight = up === question.up;
  BZ.game = gameAfter(before, isRight, Math.max(0, left()));
  BZ.t0 = undefined;
  stage.open(false);
  reveal(stage, question, performance.now());
  stage.figures(BZ.game);
  const gain = BZ.game.score - before.score;
  const went = `${lab(question.sym)} went ${question.up ? 'up' : 'down'} ${pct(100 * question.ch)}`;
  if (isRight) celebrate(stage, BZ.game, gain, went);
  else {
    const isLate = up === undefined;
    stage.say(`${isLate ? '⏱ Too slow!' : '✗ Wrong call.'} ${went}`, 'dn');
    stage.pop(isLate ? 'TIME!' : 'MISS', 'dn');
    sfx('bear');
    buzz([50, 40, 50]);
  }
  soon = setTimeout(nextRound, isRight ? RESULT_MS.right : RESULT_MS.wrong);
}

function celebrate(playing: Stage, { combo, streak }: Game, gain: number, went: string) {
  playing.say(`✓ Right call! ${went} · +${gain}`, 'up');
  playing.pop(combo > 2 ? `×${combo - 1} COMBO` : `+${gain}`, 'up');
  sfx('cash');
  buzz(20);
  if (streak % STREAK_TO_CELEBRATE === 0) confetti();
}

function reveal(playing: Stage, question: BlitzQuestion, since: number) {
  const colour = question.up ? COLOURS.up : COLOURS.down;
  const frame = () => {
    if (BZ.q !== question) return;
    const part = Math.min(1, (performance.now() - since) / REVEAL);
    bzDraw(playing.canvas, question.win, Math.max(0.01, part), colour);
    if (part < 1) requestAnimationFrame(frame);
  };
  frame();
}

function nextRound() {
  if (BZ.game.lives) void bzNext();
  else bzOver(BZ.game);
}

/** Pauses the game when the player leaves. Continues with a new chart, so that pausing gives no time to study one. */
export function bzPause() {
  if (BZ.state !== 'play' || BZ.isPaused || !BZ.game.lives || !stage) return;
  BZ.isPaused = true;
  BZ.t0 = undefined;
  clearTimeout(soon);
  stage.open(false);
  const cover = el('div', 'bzcover');
  cover.append(el('b', null, 'Paused'), el('small', null, 'Your lives and your combo are safe.'));
  v3Btn(cover, 'Go on', resume);
  stage.plot.append(cover);
}

export function resume() {
  BZ.isPaused = false;
  stage?.plot.querySelector('.bzcover')?.remove();
  nextRound();
}

/** Redraws the chart after a change of its size or colours. */
export function bzRender() {
  if (stage && BZ.q && BZ.t0 !== undefined) bzDraw(stage.canvas, BZ.q.win);
}

export function bzShow() {
  bzSide();
  if (BZ.state === 'idle') bzStart();
}

function bzStart() {
  void bzPrep();
  show('idle', startScreen(bzBegin));
}

function bzSide() {
  $('bzside')?.replaceChildren(...sidePanels());
}

function bzOver(game: Game) {
  const before = keepScore(game.score);
  if (game.score > before) {
    sfx('moon');
    confetti();
  }
  bzSide();
  const screen = gameOverScreen(game, before, bzBegin);
  screen.inert = true;
  setTimeout(() => {
    screen.inert = false;
  }, BUTTON_DELAY_MS);
  show('over', screen);
  window.scrollTo(0, 0);
}
