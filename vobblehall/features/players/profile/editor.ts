import { CARD_COLOURS, MOST_LETTERS, type PlayerProfile } from '../../../../records/players/profiles.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

type Words = Pick<PlayerProfile, 'bio' | 'fav' | 'color'>;

/** The card's colours by their names, in their order. */
const NAMES = ['Red', 'Gold', 'Green', 'Blue', 'Purple', 'Pink', 'Orange', 'Teal', 'Grey'];

/** What the player has changed and not saved yet. It outlives the panel, which is built again all the time. */
let draft: Partial<Words> = {};

/** Lets players say something about themselves. */
export function editProfile(body: HTMLElement, profile: PlayerProfile) {
  const box = v3Box(body, 'Edit your profile');
  if (V3P.look) v3Btn(box, '🧍 Edit my look', () => showScreen('look'), 'ghost');
  const words: Words = { ...profile, ...draft };
  const bio = el('textarea');
  bio.rows = 3;
  const ticker = el('input');
  box.append(
    fieldFor(bio, 'bio', 'A short bio (160 characters, no links)', words),
    fieldFor(ticker, 'fav', 'Favourite ticker, e.g. $KORL or NVDA', words),
    colours(words),
  );
  v3Btn(box, '💾 Save profile', async (button) => {
    const { bio: p_bio, fav: p_fav, color: p_color } = { ...profile, ...draft };
    const said = () => {
      Object.assign(profile, draft);
      draft = {};
      return '👤 Profile saved';
    };
    await zezoAct('empire_set_profile', { p_bio, p_color, p_fav }, said, button);
  });
}

function fieldFor(
  input: HTMLInputElement | HTMLTextAreaElement,
  name: 'bio' | 'fav',
  placeholder: string,
  words: Words,
) {
  Object.assign(input, { maxLength: MOST_LETTERS[name], placeholder, value: words[name] });
  input.ariaLabel = placeholder;
  input.oninput = () => {
    draft[name] = input.value;
  };
  const field = el('label', 'cfield');
  field.append(input);
  return field;
}

function colours({ color }: Words) {
  const row = el('div', 'cswatches');
  row.role = 'radiogroup';
  row.ariaLabel = 'Card colour';
  row.append(el('span', null, 'Card colour'));
  for (const [place, each] of CARD_COLOURS.entries()) {
    const swatch = el('button', each === color ? 'on' : null);
    swatch.type = 'button';
    swatch.role = 'radio';
    swatch.ariaLabel = NAMES[place] ?? each;
    swatch.ariaChecked = String(each === color);
    swatch.style.background = each;
    swatch.onclick = () => {
      draft.color = each;
      for (const other of row.querySelectorAll('button')) {
        other.classList.toggle('on', other === swatch);
        other.ariaChecked = String(other === swatch);
      }
    };
    row.append(swatch);
  }
  return row;
}
