/** What every goal asks: whether anybody can reach it yet, and how far a player is. */
import { type Action, type Aim, actions, type GameEvent } from '../../content/events.ts';
import { type Player, type Question, type Reading, together } from '../../define.ts';
import { done } from './doings.ts';

/** Clans and the herd chat take only names that X vouches for. */
const onlyOnX = new Set<GameEvent>(['clan', 'fightForClan', 'postInHerdChat']);

const everyAction = Object.keys(actions) as Action[];

function isAction(event: GameEvent): event is Action {
  return Object.hasOwn(actions, event);
}

/**
 * Whether players can do by now what a goal asks for. The first call named beside an action opens it; the others note
 * it too.
 */
export function canBeReached(call: Reading, { event, goal }: Aim): boolean {
  if (isAction(event)) return call.has(actions[event][0] ?? '');
  const measures = Object.values(call.rules.measures).filter(({ tells }) => tells.includes(event));
  const canReach = (aim: Aim) => canBeReached(call, aim);
  const limits = measures.map(({ most }) => most?.(call, canReach) ?? Number.POSITIVE_INFINITY);
  return goal <= limits.reduce((sum, limit) => sum + limit, 0);
}

/** The same for one player, as accounts by email can't do everything. */
export async function reachableBy(call: Reading, me?: Player) {
  const isByEmail = await call.one`select from accounts where id = ${me?.account} and kind = 'email'`;
  return (aim: Aim) => canBeReached(call, aim) && !(isByEmail && onlyOnX.has(aim.event));
}

/** How far a player is with each event that some goals ask for, in all or since a day written YYYY-MM-DD. */
export async function howFar(
  call: Reading,
  me: Player,
  aims: readonly Pick<Aim, 'event'>[],
  { since = '-infinity', ...known }: Partial<Question> = {},
) {
  const asked = new Set(aims.map(({ event }) => event));
  // Several goals of a player's record ask for this, so all of them ask the same.
  const found: Partial<Record<GameEvent, number>> = [...asked].some(isAction)
    ? Object.fromEntries(await done(call, [me.id], everyAction, since))
    : {};
  const measures = Object.values(call.rules.measures).filter(({ tells }) =>
    tells.some((event) => asked.has(event)),
  );
  const seen = await together(
    measures.map(async ({ look }) => (await look(call, me, { since, ...known })) ?? {}),
  );
  for (const [index, { tells }] of measures.entries()) {
    const have = seen[index] ?? {};
    for (const event of tells) found[event] = (found[event] ?? 0) + (have[event] ?? 0);
  }
  return (event: GameEvent) => found[event] ?? 0;
}
