/*
 * Runs the form for a new clan: installFounding wires it up, clNewUi locks or unlocks it for the
 * current player, and foundClan sends it. The texts stay in the input fields, while the logo and
 * the access choice live in CL, and both the preview and the request read them from there. Each
 * change ends in clPrev, which redraws the preview from these two sources.
 */
import { CLAN_LETTERS, tagIn } from '../../../../records/clans/clan.ts';
import { once } from '../../../core/backend.ts';
import { errText } from '../../../core/errors.ts';
import { zezoT } from '../../../core/language/language.ts';
import { bell, sfx } from '../../../core/sounds.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { signInButton } from './access.ts';
import { showOwnClan } from './joining.ts';
import { clLogo } from './logo.ts';
import { clPickers } from './logo-pickers.ts';
import { clUpload } from './logo-upload.ts';
import { CL, clMe } from './state.ts';

/** Fills the form for a new clan once, so that it keeps the player's input. */
export function installFounding() {
  const form = $<HTMLFormElement>('clnew');
  const pick = $('clpick');
  const access = $('clopen');
  if (!form || !pick || !access) return;
  for (const id of ['clname', 'cltag', 'clmotto']) $(id)?.addEventListener('input', clPrev);
  // Both tools change this same CL.logo object in place. Replacing the object later would leave
  // them editing one that the preview and the request no longer read.
  clUpload(pick, CL.logo, clPrev);
  // A new clan starts at level 1, so frames that need more are locked.
  clPickers(pick, CL.logo, 1, clPrev, true);
  const options = [
    [true, 'Open: anyone can join'],
    [false, 'Closed: requests only'],
  ] as const;
  const choose = (isOpen: boolean) => {
    CL.open = isOpen;
  };
  access.append(choiceOf('Who can join', options, CL.open, choose));
  form.onsubmit = (event) => {
    event.preventDefault();
    void foundClan(form);
  };
  clPrev();
}

export function clNewUi() {
  const isMember = CL.myId !== null;
  // Disabled fieldsets block their inputs without clearing them.
  for (const fields of $('clnew')?.querySelectorAll('fieldset') ?? []) fields.disabled = !clMe() || isMember;
  const reason = el('div', 'cbox warm');
  if (!clMe()) {
    reason.append(el('p', null, 'Sign in with X to found a clan.'));
    signInButton(reason);
  } else if (isMember)
    reason.append(el('p', null, 'You are already in a clan. Leave it first to found a new one.'));
  $('clwhynot')?.replaceChildren(...(reason.hasChildNodes() ? [reason] : []));
  clPrev();
}

function clPrev() {
  const tag = tagIn(typed('cltag')).slice(0, CLAN_LETTERS.tag);
  $('clprevlogo')?.replaceChildren(clLogo(CL.logo, 120, tag || 'TAG'));
  say($('clprevname'), typed('clname').trim() || zezoT('Your clan'));
  say($('clprevmotto'), typed('clmotto').trim() || zezoT('Your motto'));
  // Counts the motto as typed, including spaces at the ends that the preview trims.
  say($('clmcount'), `${typed('clmotto').length}/${CLAN_LETTERS.motto}`);
}

function typed(id: string) {
  return $<HTMLInputElement>(id)?.value ?? '';
}

async function foundClan(form: HTMLFormElement) {
  const button = $<HTMLButtonElement>('clgo');
  const message = $('clmsg');
  // The disabled button also marks a request in progress, so a second submit by the Enter key
  // stops here.
  if (!button || button.disabled) return;
  button.disabled = true;
  say(message, 'Founding your clan…');
  try {
    await once('clan_create', {
      p_name: typed('clname'),
      p_tag: typed('cltag'),
      p_motto: typed('clmotto'),
      p_logo: CL.logo,
      p_open: CL.open,
    });
    say(message, 'Your clan is founded! Invite your traders.', 'up');
    bell();
    sfx('cash');
    form.reset();
    // Set before showOwnClan, which switches to the player's clan and loads the tab again.
    CL.sub = 'mem';
    await showOwnClan();
  } catch (error) {
    say(message, errText(error, 'Could not found the clan right now.'), 'dn');
  }
  button.disabled = false;
}
