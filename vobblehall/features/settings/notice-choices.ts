import { zezoT } from '../../core/language/language.ts';
import { canNotifyOnDevice } from '../../core/notices.ts';
import { choose } from '../../core/settings.ts';
import { notifyPing } from '../../core/sounds.ts';
import { v3Box } from '../../panel/kit.ts';
import { V3P } from '../../panel/screens.ts';
import { el, say } from '../../shared/elements.ts';
import { settings } from '../../shared/settings.ts';
import { switchRow } from './switches.ts';

/** Each setting, with the screen that it needs. */
const NOTICES = [
  ['nMsg', 'social', 'Private messages', 'A new message or follow request'],
  ['nNews', 'soc', 'What happens to you', 'Trades, auctions, clan fights, tournaments and meetups'],
  ['nChat', 'soc', 'Chat on my map', 'When someone talks on the map you are on'],
  ['nRoom', 'hotel', 'Someone joins the hotel room', 'When a player walks into the room you are in'],
] as const;

export function noticeChoices(body: HTMLElement) {
  const notices = NOTICES.filter(([, screen]) => V3P[screen]);
  if (!notices.length) return;
  const chosen = settings();
  const box = v3Box(body, 'Notifications');
  box.append(el('small', null, 'Choose what you want to hear about.'));
  for (const [choice, , title, text] of notices)
    switchRow(box, { title, text, isOn: chosen[choice] }, (isOn) => choose({ [choice]: isOn }));
  const sounds = {
    title: 'Notification sound',
    text: 'A short sound with every notification',
    isOn: chosen.nSnd,
  };
  switchRow(box, sounds, (isOn) => {
    choose({ nSnd: isOn });
    if (isOn) notifyPing();
  });
  const onDevice = {
    title: 'Also when the game is in the background',
    text: 'A notification from your phone or computer',
    isOn: canNotifyOnDevice(),
  };
  const note = el('small');
  note.role = 'status';
  switchRow(box, onDevice, async (isOn, input) => {
    const answer = isOn ? await askPermission() : 'off';
    input.checked = answer === 'granted';
    choose({ nSys: input.checked });
    say(note, zezoT(REFUSALS[answer] ?? ''));
  });
  box.append(note);
}

const REFUSALS: Record<string, string> = {
  denied: 'Notifications are blocked. Allow them in your browser settings.',
  missing: 'Not available in this browser or app.',
};

async function askPermission() {
  try {
    return await Notification.requestPermission();
  } catch {
    return 'missing';
  }
}
