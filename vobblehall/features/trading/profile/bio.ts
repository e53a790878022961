import { MAX_LENGTHS } from '../../../../records/players/profiles.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { handle, isX, verified } from '../../../core/player.ts';
import { toSave } from '../../../map/sync/forms.ts';
import { el, say } from '../../../shared/elements.ts';
import { withX } from '../../../shared/x-logo.ts';
import { readAccount, type TraderProfile } from './reading.ts';

/** The form for the player's own profile. Empty for others. */
export function ownBio({ handle: name, account }: TraderProfile) {
  if (name.toLowerCase() !== handle()?.toLowerCase()) return [];
  if (isX()) return [bioForm(name, account?.bio ?? '')];
  return verified() || account ? [] : invitation();
}

function bioForm(handle: string, bio: string) {
  const form = el('form', 'pbio');
  const field = el('label', 'cfield');
  const text = el('textarea');
  Object.assign(text, { rows: 2, maxLength: MAX_LENGTHS.bio, defaultValue: bio, ariaLabel: 'Your bio' });
  text.placeholder = 'Write a short bio (no links)';
  field.append(text);
  const button = el('button', 'btn sm ghost', 'Save bio');
  const message = el('p');
  message.role = 'status';
  form.append(field, button, message);
  form.onsubmit = async (event) => {
    event.preventDefault();
    button.disabled = true;
    try {
      const now = await readAccount(handle);
      const form = { before: { bio }, here: { bio: text.value.trim() } };
      const result = await toSave(form, { bio: now?.bio ?? '' }, ['bio'], 'empire_set_profile');
      if (result) {
        await once('save_profile', { p_bio: result.bio });
        text.defaultValue = text.value = bio = result.bio;
        say(message, 'Saved.', 'up');
      }
    } catch (error) {
      say(message, errText(error), 'dn');
    }
    button.disabled = false;
  };
  return form;
}

function invitation() {
  const button = withX(el('button', 'btn sm ghost', 'Sign in with X'));
  button.onclick = signIn;
  const hint = 'Sign in with X to verify this name, write a bio and unlock the extra badges.';
  return [el('p', null, hint), button];
}
