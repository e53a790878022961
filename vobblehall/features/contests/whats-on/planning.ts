import { EVK, EVW, type MeetupBoard } from '../../../../records/clans/meetups.ts';
import { HOUR, MINUTE } from '../../../../records/time.ts';
import { once } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { isSecondPress } from '../../../panel/double-press.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';

/** Keeps the player's input when the panel is rebuilt. */
let draft: { kind?: string; world?: string; starts?: string } = {};

/** `refusal` is the error code if the clan can't plan another meetup now. */
export function showPlanning(
  part: HTMLElement,
  rules: MeetupBoard['rules'],
  changed: () => Promise<void>,
  refusal = '',
) {
  const box = v3Box(part, 'Plan a meetup for your clan', 'cplanning');
  const kinds = Object.entries(EVK).map(([kind, { icon, name }]): [string, string] => [
    kind,
    `${icon} ${name}`,
  ]);
  const maps = EVW.map((name, world): [string, string] => [String(world), name]);
  const kind = choice(box, 'Kind of meetup', kinds, draft.kind);
  const world = choice(box, 'Map', maps, draft.world);
  const starts = el('input');
  starts.type = 'datetime-local';
  starts.min = localTime(Date.now() + 10 * MINUTE);
  starts.defaultValue = localTime(suggestedStart(Date.now()));
  if (draft.starts && draft.starts >= starts.min) starts.value = draft.starts;
  fieldOf(box, 'Start time', starts);
  box.onchange = () => {
    draft = { kind: kind.value, world: world.value, starts: starts.value };
  };
  const plan = v3Btn(box, '📅 Plan it', async (button) => {
    // After the first press, the form is already reset for the next meetup.
    if (isSecondPress()) return;
    const at = new Date(starts.value);
    if (Number.isNaN(at.getTime())) return refuse('meetup_time');
    button.disabled = true;
    try {
      const p_starts = at.toISOString();
      await once('empire_meetup_add', { p_kind: kind.value, p_world: Number(world.value), p_starts });
      toast('📅 Meetup planned');
      draft = {};
      await changed();
    } catch (error) {
      refuse(error);
    }
    button.disabled = false;
  });
  disableFor(plan, refusal);
  const text = `The time is in your own time zone. A clan can have ${rules.per_clan} meetups planned at a time.`;
  box.append(el('small', null, text));
}

/** The next full hour that leaves time to fill in the form. */
export function suggestedStart(now: number) {
  const next = new Date(now + HOUR);
  next.setMinutes(0, 0, 0);
  return next.getTime() - now < 15 * MINUTE ? next.getTime() + HOUR : next.getTime();
}

/** The value for a `datetime-local` field, in the player's time zone. */
export function localTime(at: number) {
  return new Date(at - new Date(at).getTimezoneOffset() * MINUTE).toISOString().slice(0, 16);
}

function choice(box: HTMLElement, label: string, options: [value: string, text: string][], chosen?: string) {
  const select = el('select');
  for (const [value, text] of options) {
    const option = el('option', null, text);
    option.value = value;
    option.selected = value === chosen;
    select.append(option);
  }
  fieldOf(box, label, select);
  return select;
}

function fieldOf(box: HTMLElement, label: string, input: HTMLElement) {
  const field = el('label', 'cfield', label);
  field.append(input);
  box.append(field);
}
