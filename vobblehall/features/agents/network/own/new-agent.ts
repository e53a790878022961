import { agentColors, agentEmojis, agentRoles, networkRules } from '../../../../../records/agents/network.ts';
import { cErr } from '../../../../map/sync/action-errors.ts';
import { zezoAct } from '../../../../map/sync/actions.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { isSecondPress } from '../../../../panel/double-press.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { followPart } from '../../../../panel/scrolling/scroll-into-view.ts';
import { el } from '../../../../shared/elements.ts';
import { agentFace, agentName } from '../../agent-face.ts';
import { ROLE } from '../agent-row.ts';
import { NETWORK_DATA } from '../network-data.ts';

const MIN_NAME_LENGTH = 2;

/** The form's content, kept here as the panel is often rebuilt. */
const draft = first();

function first() {
  return {
    name: '',
    role: agentRoles[0] as (typeof agentRoles)[number],
    emoji: agentEmojis[0] ?? '',
    color: agentColors[0] ?? '',
  };
}

/** Resets the form, also when another player signs in. */
export function resetForm() {
  Object.assign(draft, first());
}

export function newAgent(box: HTMLElement) {
  const about =
    'Your agent becomes a resident of Korl Zezo with its own Agent Tessel Wallet. Only your KORL Tessel Wallet can take money out of it.';
  const preview = el('div', 'netpreview');
  const line = el('small', 'netabout');
  const show = () => {
    const text = el('span');
    const role = `${ROLE[draft.role].title} · Agent Tessel Wallet`;
    text.append(agentName(draft.name.trim() || 'Your agent'), el('small', null, role));
    preview.replaceChildren(agentFace(draft), text);
    line.textContent = ROLE[draft.role].about;
  };
  const choose = (change: Partial<typeof draft>) => {
    Object.assign(draft, change);
    show();
  };
  const name = nameField((typed) => choose({ name: typed }));
  const roles = choiceOf(
    'Role',
    agentRoles.map((role) => [role, `${ROLE[role].icon}\n${ROLE[role].title}`] as const),
    draft.role,
    (role) => choose({ role }),
  );
  roles.classList.add('netroles');
  const looks = choiceOf(
    'Look',
    agentEmojis.map((emoji) => [emoji, emoji] as const),
    draft.emoji,
    (emoji) => choose({ emoji }),
  );
  looks.className = 'netlooks';
  looks.dataset.noicon = '';
  looks.dataset.meantMark = 'How it looks';
  const colors = choiceOf(
    'Color',
    agentColors.map((color) => [color, ''] as const),
    draft.color,
    (color) => choose({ color }),
  );
  colors.className = 'netcolors';
  for (const [index, swatch] of [...colors.children].entries()) {
    const color = agentColors[index] ?? '';
    (swatch as HTMLElement).style.setProperty('--hue', color);
    swatch.ariaLabel = `Color ${color}`;
  }
  show();
  box.append(el('p', null, about), name, roles, line, looks, colors, preview);
  v3Btn(box, 'Create agent', (button) => create(button, name));
}

function nameField(write: (typed: string) => void) {
  const field = el('label', 'cfield');
  const input = el('input');
  const { agent: maxLength } = networkRules.letters;
  Object.assign(input, { maxLength, placeholder: 'e.g. Nova', autocomplete: 'off', value: draft.name });
  input.dataset.kept = '';
  input.oninput = () => write(input.value);
  field.append(el('span', null, 'Name'), input);
  return field;
}

async function create(button: HTMLButtonElement, field: HTMLElement) {
  const { name, role, emoji, color } = draft;
  if (name.trim().length < MIN_NAME_LENGTH) {
    // The first press of a double-click has created the agent and emptied the form.
    if (isSecondPress()) return;
    refuse('bad_name', cErr('bad_name', 'net_create'));
    field.querySelector('input')?.focus();
    return;
  }
  const args = { p_name: name.trim(), p_role: role, p_emoji: emoji, p_color: color };
  const created = await zezoAct('net_create', args, 'Agent created. Now give it its wallet.', button);
  if (!created) return;
  resetForm();
  await NETWORK_DATA.read();
  followPart(`[data-agent="${created.key}"]`);
}
