import { type Action, type Aim, actions, type GameEvent } from '../../content/events.ts';
import { type MeasureOptions, type Player, type Reading, together } from '../../define.ts';
import { done } from './doings.ts';

/** Features that need a sign-in with X. */
const onlyOnX = new Set<GameEvent>(['clan', 'fightForClan', 'postInHerdChat']);

const everyAction = Object.keys(actions) as Action[];

function isAction(event: GameEvent): event is Action {
  return Object.hasOwn(actions, event);
}

/** Whether the game already offers what a goal asks for. The first procedure of an action has to exist. */
export function canBeReached(call: Reading, { event, goal }: Aim): boolean {
  if (isAction(event)) return call.has(actions[event][0] ?? '');
  const measures = Object.values(call.rules.measures).filter(({ stateEvents }) =>
    stateEvents.includes(event),
  );
  const canReach = (aim: Aim) => canBeReached(call, aim);
  const limits = measures.map(({ most }) => most?.(call, canReach) ?? Number.POSITIVE_INFINITY);
  return goal <= limits.reduce((sum, limit) => sum + limit, 0);
}

/** Players who signed in by email can't reach all goals. */
export async function reachableBy(call: Reading, me?: Player) {
  const isByEmail = await call.one`select from accounts where id = ${me?.account} and kind = 'email'`;
  return (aim: Aim) => canBeReached(call, aim) && !(isByEmail && onlyOnX.has(aim.event));
}

/** Returns a function for the player's progress, in total or since a day (YYYY-MM-DD). */
export async function progressOf(
  call: Reading,
  me: Player,
  aims: readonly Pick<Aim, 'event'>[],
  { since = '-infinity', ...options }: Partial<MeasureOptions> = {},
) {
  const events = new Set(aims.map(({ event }) => event));
  // Always asks for all actions, so that several goals share one cached query.
  const found: Partial<Record<GameEvent, number>> = [...events].some(isAction)
    ? Object.fromEntries(await done(call, [me.id], everyAction, since))
    : {};
  const measures = Object.values(call.rules.measures).filter(({ stateEvents }) =>
    stateEvents.some((event) => events.has(event)),
  );
  const results = await together(
    measures.map(async ({ readProgress }) => (await readProgress(call, me, { since, ...options })) ?? {}),
  );
  for (const [index, { stateEvents }] of measures.entries()) {
    const counts = results[index] ?? {};
    for (const event of stateEvents) found[event] = (found[event] ?? 0) + (counts[event] ?? 0);
  }
  return (event: GameEvent) => found[event] ?? 0;
}
