import { el } from '../shared/elements.ts';
import { get } from './backend.ts';

export const NO_PLAYER = 'One of the city’s own people, not a player';

let request: Promise<Set<string>> | undefined;
let names: Set<string> | undefined;

/** The names of AI players, in lower case. Empty if they can't be loaded. */
export function aiPlayers() {
  request ??= get<{ handle: string }[]>('city_residents?select=handle').then(
    (rows) => {
      names = new Set(rows.map(({ handle }) => handle.toLowerCase()));
      return names;
    },
    () => {
      request = undefined;
      return new Set<string>();
    },
  );
  return request;
}

/** Passes an "NPC" label to `put` if the name belongs to an AI player. */
export function markAiPlayer(handle: string, put: (mark: HTMLElement) => void) {
  // Some places omit the @ of a name.
  const name = handle.toLowerCase();
  const mark = (aiNames: Set<string>) => {
    if (aiNames.has(name) || aiNames.has(`@${name}`)) put(aiPlayerMark());
  };
  if (names) mark(names);
  else void aiPlayers().then(mark);
}

function aiPlayerMark() {
  const mark = el('i', 'npc', 'NPC');
  mark.title = NO_PLAYER;
  return mark;
}
