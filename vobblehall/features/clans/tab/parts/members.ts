import { type ClanMember, type ClanRow, MAX_CLAN_MEMBERS } from '../../../../../records/clans/clan.ts';
import { aiPlayers } from '../../../../core/ai-players.ts';
import { get, once } from '../../../../core/backend.ts';
import { errText } from '../../../../core/errors.ts';
import { toast } from '../../../../core/message.ts';
import { clLoad } from '../../../../core/page/page-calls.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { ask, askText } from '../../../../shared/ask.ts';
import { el, say } from '../../../../shared/elements.ts';
import { ago, fmtDate } from '../../../../shared/format.ts';
import { personRow } from './rows.ts';

type Action = 'promote' | 'demote' | 'transfer' | 'kick' | 'accept' | 'decline';

const NAMES: Record<Action, string> = {
  promote: 'Officer',
  demote: 'Member',
  transfer: 'Make leader',
  kick: 'Remove',
  accept: 'Accept',
  decline: 'Decline',
};

export async function clMembers(body: HTMLElement, { id }: ClanRow, members: ClanMember[], me?: ClanMember) {
  const box = v3Box(body, `Members ${members.length}/${MAX_CLAN_MEMBERS}`);
  const list = el('div', 'clrows');
  for (const member of members) {
    const row = personRow(member.handle, `joined ${fmtDate(member.joined_at)}`, member.role);
    const actions = actionsOn(member, me);
    // AI players can't lead.
    if (actions.length)
      void aiPlayers().then((them) => {
        const isPlayer = !them.has(member.handle_key);
        const possible = actions.filter((action) => isPlayer || action === 'kick');
        addActions(row, member.handle, possible);
      });
    list.append(row);
  }
  box.append(list);
  if (!me) return;
  v3Btn(box, 'Copy invite link', () => copyLink(id), members.length < MAX_CLAN_MEMBERS ? '' : 'ghost');
  if (me.role !== 'member') showRequests(body, await requestsTo(id));
}

function actionsOn(member: ClanMember, me?: ClanMember): Action[] {
  if (!me || member.handle_key === me.handle_key) return [];
  if (me.role === 'leader') return [member.role === 'officer' ? 'demote' : 'promote', 'transfer', 'kick'];
  return me.role === 'officer' && member.role === 'member' ? ['kick'] : [];
}

function addActions(row: HTMLElement, handle: string, actions: Action[]) {
  if (!actions.length) return;
  const buttons = el('div', 'crow');
  const message = el('p');
  message.role = 'status';
  for (const action of actions)
    v3Btn(
      buttons,
      NAMES[action],
      (button) => manage(handle, action, button, message),
      action === 'accept' ? '' : 'ghost',
    );
  row.append(buttons, message);
}

async function manage(handle: string, action: Action, button: HTMLButtonElement, message: HTMLElement) {
  const needsConfirmation = action === 'kick' || action === 'transfer';
  if (needsConfirmation && !(await ask({ title: `${NAMES[action]} ${handle}?`, yes: NAMES[action] }))) return;
  button.disabled = true;
  try {
    await once('clan_manage', { p_target: handle, p_action: action });
    toast('Done');
    await clLoad();
  } catch (error) {
    say(message, errText(error, 'Failed.'), 'dn');
    button.disabled = false;
  }
}

async function copyLink(id: number) {
  const link = `${SETTINGS.siteAddress || location.origin}/vobblehall/?clan=${id}#clans`;
  try {
    await navigator.clipboard.writeText(link);
    toast('Invite link copied');
  } catch {
    await askText({ title: 'Invite link', value: link });
  }
}

interface JoinRequest {
  handle: string;
  created_at: string;
}

function requestsTo(id: number) {
  const path = `clan_requests?select=*&clan_id=eq.${id}&order=created_at`;
  return get<JoinRequest[]>(path).catch(() => []);
}

function showRequests(body: HTMLElement, requests: JoinRequest[]) {
  if (!requests.length) return;
  const box = el('section', 'cbox warm');
  const list = el('div', 'clrows');
  for (const { handle, created_at } of requests) {
    const row = personRow(handle, `asked ${ago(created_at)}`);
    addActions(row, handle, ['accept', 'decline']);
    list.append(row);
  }
  box.append(el('h4', null, 'Join requests'), list);
  body.append(box);
}
