/*
 * Builds the form for taking a company public, with text inputs and a logo picker. The chosen
 * emoji and color are kept in `CX`, so sending reads the logo from there and the texts from the
 * inputs. `openCompanyForm` finds the form by its id, so it has an effect only once the form is in
 * the document.
 */
import { COLS, EMO, LIMITS } from '../../../../../records/trading/create.ts';
import { once } from '../../../../core/backend.ts';
import { bell } from '../../../../core/sounds.ts';
import { $, el } from '../../../../shared/elements.ts';
import { player } from '../../who-plays.ts';
import { newestCompanies } from '../companies.ts';
import { logoOf } from '../logo.ts';
import { CX, cxLoad } from '../state.ts';
import { fieldOf, formOf, inputOf, textOfLines } from './form.ts';

const SUCCESS_MS = 1500;
/** The logos' names for screen readers. */
const SHAPES = ['Bull', 'Bear', 'Rocket', 'Bell', 'Gem', 'Volcano', 'Bank', 'Burger'];

export function companyForm() {
  const ticker = inputOf('ipotk', 'HORNS', { maxLength: 9 });
  const name = inputOf('iponame', 'Horns & Co', { maxLength: 40 });
  const example = 'We tokenize bull horns. Every horn is a 24/7 market.';
  const pitch = textOfLines('ipopitch', 'Pitch', example, 240);
  const words = el('div', 'cxpair');
  words.append(fieldOf('Ticker', ticker), fieldOf('Company name', name));
  const form = formOf(
    'ipoform',
    'New company',
    'price = 1 + shares / 1,000',
    [words, pitch.row, logoPicker()],
    {
      id: 'ipo',
      button: 'Ring the IPO bell',
      wait: 'Ringing the bell…',
      otherwise: 'Could not launch right now.',
      full: `Everybody takes ${LIMITS.companies} company public, and yours is.`,
      // All steps after the request run only if it succeeds, so a failure keeps the typed texts.
      // The logo stays chosen either way.
      async send() {
        const texts = { p_ticker: ticker.value, p_name: name.value, p_pitch: pitch.area.value };
        const logo = { p_emoji: CX.em, p_color: CX.col };
        CX.selI = await once('ipo_create', { ...player(), ...texts, ...logo });
        newestCompanies();
        ticker.value = name.value = '';
        pitch.clear();
        bell();
        // The message is inside the form, so hiding the form at once would hide the success text
        // too.
        setTimeout(() => (form.hidden = true), SUCCESS_MS);
        cxLoad();
        return '🔔 You are public! Shares start at 1 point.';
      },
    },
  );
  form.hidden = true;
  return form;
}

export function openCompanyForm() {
  const form = $('ipoform');
  if (!form) return;
  form.hidden = !form.hidden;
}

function logoPicker() {
  const picker = el('div', 'cxlogos');
  picker.role = 'group';
  picker.ariaLabel = 'Logo';
  const preview = el('div');
  preview.id = 'ipoprev';
  const emojis = el('div');
  emojis.id = 'ipoemo';
  const colors = el('div');
  colors.id = 'ipocol';
  // Takes the state from `CX`, so `choose` must run first. A single pass covers both rows, as a
  // button's value is either an emoji or a color.
  const draw = () => {
    preview.replaceChildren(logoOf(CX.em, CX.col));
    for (const button of picker.querySelectorAll('button'))
      button.ariaPressed = String(button.value === CX.em || button.value === CX.col);
  };
  const add = (row: HTMLElement, value: string, choose: () => void) => {
    // Without this type, a click on a logo would submit the surrounding form.
    const button = Object.assign(el('button'), { type: 'button', value });
    button.onclick = () => {
      choose();
      draw();
    };
    row.append(button);
    return button;
  };
  for (const [index, emoji] of EMO.entries()) {
    const button = add(emojis, emoji, () => (CX.em = emoji));
    button.textContent = emoji;
    // Names match emojis by position. An emoji without a name is its own label.
    button.ariaLabel = SHAPES[index] ?? emoji;
  }
  for (const color of COLS) {
    const swatch = add(colors, color, () => (CX.col = color));
    swatch.ariaLabel = `Color ${color}`;
    swatch.style.background = color;
  }
  picker.append(el('span', null, 'Logo'), preview, emojis, colors);
  // The buttons are found through the picker, so this has to follow the append.
  draw();
  return picker;
}
