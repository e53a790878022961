import { el } from '../shared/elements.ts';
import { get } from './backend.ts';

export const NO_PLAYER = 'One of the city’s own people, not a player';

let asked: Promise<Set<string>> | undefined;
let known: Set<string> | undefined;

/** The names of the city's own people, in lower case. Empty if they can't be loaded. */
export function residents() {
  asked ??= get<{ handle: string }[]>('city_residents?select=handle').then(
    (rows) => {
      known = new Set(rows.map(({ handle }) => handle.toLowerCase()));
      return known;
    },
    () => {
      asked = undefined;
      return new Set<string>();
    },
  );
  return asked;
}

/** Passes an "NPC" label to `put` if the name belongs to one of the city's own people. */
export function markResident(handle: string, put: (mark: HTMLElement) => void) {
  // Some places omit the @ of a name.
  const name = handle.toLowerCase();
  const mark = (them: Set<string>) => {
    if (them.has(name) || them.has(`@${name}`)) put(residentMark());
  };
  if (known) mark(known);
  else void residents().then(mark);
}

function residentMark() {
  const mark = el('i', 'npc', 'NPC');
  mark.title = NO_PLAYER;
  return mark;
}
