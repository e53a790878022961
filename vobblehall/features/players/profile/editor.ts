import { CARD_COLOURS, MAX_LENGTHS, type PlayerProfile } from '../../../../records/players/profiles.ts';
import { rpc } from '../../../core/backend.ts';
import { type Form, mergeForm, saveForm } from '../../../map/sync/forms.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';

type ProfileFields = Pick<PlayerProfile, 'bio' | 'fav' | 'color'>;

/** The names of `CARD_COLOURS`, in the same order. */
const NAMES = ['Red', 'Gold', 'Green', 'Blue', 'Purple', 'Pink', 'Orange', 'Teal', 'Grey'];

/** The unsaved texts, kept when the panel is rebuilt. */
let draft: Form<ProfileFields> | undefined;

function wordsOf({ bio, fav, color }: PlayerProfile): ProfileFields {
  return { bio, fav, color };
}

export function editProfile(body: HTMLElement, profile: PlayerProfile) {
  const box = v3Box(body, 'Edit your profile');
  if (V3P.look) v3Btn(box, '🧍 Edit my look', () => showScreen('look'), 'ghost');
  const begun = mergeForm(draft, wordsOf(profile));
  draft = begun;
  const fields = begun.here;
  const bio = el('textarea');
  bio.rows = 3;
  const ticker = el('input');
  box.append(
    fieldFor(bio, 'bio', `A short bio (${MAX_LENGTHS.bio} characters, no links)`, begun),
    fieldFor(ticker, 'fav', 'Favourite ticker, e.g. $KORL or NVDA', begun),
    colours(fields),
  );
  v3Btn(box, '💾 Save profile', (button) => save(begun, profile, button));
}

function save(form: Form<ProfileFields>, profile: PlayerProfile, button: HTMLButtonElement) {
  const read = async () => wordsOf((await rpc('empire_profile', { p_handle: profile.handle })) ?? profile);
  const args = ({ bio, color, fav }: ProfileFields) => ({ p_bio: bio, p_color: color, p_fav: fav });
  const onSuccess = (saved: ProfileFields) => {
    Object.assign(profile, saved);
    return '👤 Profile saved';
  };
  return saveForm('empire_set_profile', { form, read, args, words: ['bio', 'fav'] }, onSuccess, button);
}

function fieldFor(
  input: HTMLInputElement | HTMLTextAreaElement,
  name: 'bio' | 'fav',
  placeholder: string,
  { before, here: fields }: Form<ProfileFields>,
) {
  input.defaultValue = before[name];
  Object.assign(input, { maxLength: MAX_LENGTHS[name], placeholder, value: fields[name] });
  input.ariaLabel = placeholder;
  input.oninput = () => {
    fields[name] = input.value;
  };
  const field = el('label', 'cfield');
  field.append(input);
  return field;
}

function colours(fields: ProfileFields) {
  const row = el('div', 'cswatches');
  row.role = 'radiogroup';
  row.ariaLabel = 'Card colour';
  row.append(el('span', null, 'Card colour'));
  for (const [index, each] of CARD_COLOURS.entries()) {
    const swatch = el('button', each === fields.color ? 'on' : null);
    swatch.type = 'button';
    swatch.role = 'radio';
    swatch.ariaLabel = NAMES[index] ?? each;
    swatch.ariaChecked = String(each === fields.color);
    swatch.style.background = each;
    swatch.onclick = () => {
      fields.color = each;
      for (const other of row.querySelectorAll('button')) {
        other.classList.toggle('on', other === swatch);
        other.ariaChecked = String(other === swatch);
      }
    };
    row.append(swatch);
  }
  return row;
}
