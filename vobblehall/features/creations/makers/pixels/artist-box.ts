import { toast } from '../../../../core/message.ts';
import { verified } from '../../../../core/player.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { el, say } from '../../../../shared/elements.ts';
import { AIA, aiDraw, aiMe } from './artist.ts';

const IDEAS = ['a golden bull', 'a red rocket', 'a diamond', 'a pixel sunset over a city'];

const REFUSALS = new Map([
  ['ai_limit', 'That was your last drawing for today. You get new ones tomorrow.'],
  ['ai_off', 'The AI artist is not switched on yet.'],
  ['ai_no', "I can't draw that. Try another idea."],
]);
const KNOWN_SUBJECTS = 'I know animals, plants, food, houses, cars, boats, rockets, robots and treasures.';
/** The player may have been signed out since the page was opened. */
const SIGNED_OUT = ['sign_in', 'not_signed_in'];

/**
 * Adds the AI artist to the top of a column. Passes its drawings to `apply`. Returns a function that closes the box
 * where it covers the picture.
 */
export function aiBox(side: HTMLElement, size: number, apply: (px: string) => void) {
  const box = el('details', 'cartist');
  box.open = true;
  const words = el('textarea');
  Object.assign(words, { rows: 2, maxLength: 160, placeholder: 'e.g. a golden bull with a rocket' });
  words.ariaLabel = 'Describe your drawing';
  const ideas = el('div', 'cideas');
  for (const idea of IDEAS) {
    const write = () => {
      words.value = idea;
    };
    v3Btn(ideas, idea, write, 'ghost pill');
  }
  const hint = el('small', null, KNOWN_SUBJECTS);
  hint.hidden = true;
  const order = el('div', 'crow');
  v3Btn(order, '✨ Draw it', draw);
  const line = el('small');
  line.role = 'status';
  order.append(line);
  const field = el('div', 'cfield');
  field.append(words, hint, ideas, order);
  box.append(el('summary', null, '✨ AI artist: describe it and it gets drawn'), field);
  side.prepend(box);
  const showLeft = () => say(line, AIA.left === null ? '' : `${AIA.left} of ${AIA.max} left today`);
  showLeft();
  void aiMe().then(showLeft);
  return makeRoom;

  /** On phones, the box covers the picture. */
  function makeRoom() {
    if (getComputedStyle(field).position === 'absolute') box.open = false;
  }

  async function draw(button: HTMLButtonElement) {
    const prompt = words.value.trim();
    if (prompt.length < 3) return toast('Describe what you want first.');
    if (!verified()) return refuse('sign_in');
    button.disabled = true;
    button.textContent = 'Drawing…';
    try {
      const { px, left, max } = await aiDraw(prompt, size);
      if (!new RegExp(`^[\\da-f]{${size * size}}$`).test(px)) throw new Error('ai_failed');
      apply(px);
      makeRoom();
      if (left !== undefined) Object.assign(AIA, { left, max });
      showLeft();
      toast('✨ Done. Fix it up with the brush, then save it.');
    } catch (error) {
      if (SIGNED_OUT.includes((error as Error).message)) refuse('sign_in');
      else toast(whyNot(error));
      hint.hidden = (error as Error).message !== 'ai_no';
      void aiMe().then(showLeft);
    }
    button.disabled = false;
    button.textContent = '✨ Draw it';
  }
}

function whyNot(error: unknown) {
  const { message } = error as Error;
  return REFUSALS.get(message) ?? 'The AI artist is busy. Try again in a moment.';
}
