import { CLAN_LETTERS, type ClanMember, type ClanRow } from '../../../../../records/clans/clan.ts';
import { aiPlayers } from '../../../../core/ai-players.ts';
import { get, once } from '../../../../core/backend.ts';
import { errText } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { clLoad } from '../../../../core/page/page-calls.ts';
import { toSave } from '../../../../map/sync/forms.ts';
import { choiceOf, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { el, say } from '../../../../shared/elements.ts';
import { ofPrizes } from '../../../../shared/real.ts';
import { showOwnClan } from '../joining.ts';
import { clLogo } from '../logo.ts';
import { clPickers } from '../logo-pickers.ts';
import { clUpload } from '../logo-upload.ts';
import { CL } from '../state.ts';
import { clWeekLeft } from '../strip.ts';

const POINTS_WARNING = `Your points in this week’s battle go${ofPrizes(', and your share of its prize with them')}.`;
const CLAN_ENDS_WARNING =
  'Neighbours don’t go on alone with a clan that a player has founded: it ends, and its house with it.';

export function clSettings(body: HTMLElement, clan: ClanRow, members: ClanMember[], me?: ClanMember) {
  if (me?.role === 'leader') changeClan(body, clan);
  const box = v3Box(body, 'Leave clan');
  const message = el('p');
  message.role = 'status';
  let question =
    me?.role === 'leader'
      ? 'The longest serving officer or member becomes leader. If you are the last member, the clan is deleted.'
      : 'You can join another clan at once. Your plots stay yours.';
  if (me?.score && !clWeekLeft().isOver) question += ` ${POINTS_WARNING}`;
  const line = el('p', null, question);
  box.append(line);
  const others = members.filter(({ handle_key }) => handle_key !== me?.handle_key);
  void aiPlayers().then((them) => {
    if (!others.length || !others.every(({ handle_key }) => them.has(handle_key))) return;
    question += ` ${CLAN_ENDS_WARNING}`;
    line.textContent = question;
  });
  v3Btn(
    box,
    'Leave clan',
    async (button) => {
      const title = me?.role === 'leader' ? 'Leave the clan?' : 'Leave this clan?';
      if (!(await ask({ title, text: question, yes: 'Leave clan' }))) return;
      button.disabled = true;
      try {
        await once('clan_leave');
        toast('You left the clan');
        CL.sub = 'battle';
        await showOwnClan();
      } catch (error) {
        say(message, errText(error, 'Failed.'), 'dn');
        button.disabled = false;
      }
    },
    'ghost',
  );
  box.append(message);
}

function settingsOf({ name, motto, logo, open }: ClanRow) {
  return { name, motto, logo, open };
}

/** The current settings, as the leader may have changed them on another device. */
async function settingsNow(clan: ClanRow) {
  const [now = clan] = await get<ClanRow[]>(`clan_board?select=*&id=eq.${clan.id}`);
  return settingsOf(now);
}

function changeClan(body: HTMLElement, clan: ClanRow) {
  const { name, motto, tag, level } = clan;
  const logo = { ...clan.logo };
  let isOpen = clan.open;
  const box = v3Box(body, 'Clan settings', 'clsettings');
  const begin = () => {
    box.dataset.begun = '';
  };
  box.addEventListener('input', begin);
  box.addEventListener('click', begin);
  const fields = el('div');
  const picture = el('div');
  const end = el('div');
  box.append(fields, picture, end);
  const preview = el('div');
  const draw = () => preview.replaceChildren(clLogo(logo, 90, tag, level));
  draw();
  const nameInput = textField(fields, 'Name', name, CLAN_LETTERS.name);
  const mottoInput = textField(fields, 'Motto', motto, CLAN_LETTERS.motto);
  fields.append(preview);
  const options = [
    [true, 'Open'],
    [false, 'Closed'],
  ] as const;
  const choose = (chosen: boolean) => {
    isOpen = chosen;
  };
  const access = choiceOf('Who can join', options, isOpen, choose);
  for (const button of access.querySelectorAll('button')) button.dataset.meant = `${button.textContent} clan`;
  end.append(access);
  clUpload(picture, logo, draw);
  clPickers(picture, logo, level, draw);
  const message = el('p');
  message.role = 'status';
  const readForm = () => ({
    name: nameInput.value,
    motto: mottoInput.value,
    logo: { ...logo },
    open: isOpen,
  });
  v3Btn(end, 'Save changes', async (button) => {
    button.disabled = true;
    const typed = readForm();
    try {
      const form = { before: settingsOf(clan), here: typed };
      const changes = await toSave(form, await settingsNow(clan), ['name', 'motto'], `clan ${clan.id}`);
      if (!changes) return;
      const { name: p_name, motto: p_motto, logo: p_logo, open: p_open } = changes;
      await once('clan_update', { p_name, p_motto, p_logo, p_open });
      toast('Clan updated');
      Object.assign(clan, changes);
      // Keeps further changes that the player has made meanwhile.
      if (JSON.stringify(readForm()) === JSON.stringify(typed)) await clLoad();
    } catch (error) {
      say(message, errText(error, 'Failed.'), 'dn');
    } finally {
      button.disabled = false;
    }
  });
  end.append(message);
}

function textField(parent: HTMLElement, title: string, value: string, maxLength: number) {
  const field = el('label', 'cfield', title);
  const input = el('input');
  Object.assign(input, { defaultValue: value, maxLength, placeholder: title, autocomplete: 'off' });
  field.append(input);
  parent.append(field);
  return input;
}
