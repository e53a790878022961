import { get } from './backend.ts';

let asked: Promise<Set<string>> | undefined;

/** The names of those who came with the city and live there by themselves; nobody while that can't be read. */
export function residents() {
  asked ??= get<{ handle: string }[]>('city_residents?select=handle').then(
    (rows) => new Set(rows.map(({ handle }) => handle.toLowerCase())),
    () => {
      asked = undefined;
      return new Set<string>();
    },
  );
  return asked;
}
