import { SB } from '../../shared/address.ts';
import { slot } from '../slot.ts';
import { streamFrom } from './stream.ts';

/** Names that come up together are asked for together. */
const TOGETHER = 1000;

/** What the server tells this page about, and in short what each of it answers now. */
const followed = new Set<string>();
const marks = new Map<string, string>();
let stream: ReturnType<typeof streamFrom> | undefined;
let asking: ReturnType<typeof setTimeout> | undefined;
let changed = new Set<string>();

/** Some of what the page follows answers something else than before. */
export const newsCame = slot((_names: ReadonlySet<string>) => {});

/** Short for what a view answers now, from when the server first tells; nothing for whoever can't hear it. */
export function markOf(name: string) {
  if (!followed.has(name)) follow(name);
  return stream?.isHeard() ? marks.get(name) : undefined;
}

function follow(name: string) {
  followed.add(name);
  if (!stream) return;
  clearTimeout(asking);
  asking = setTimeout(stream.open, TOGETHER);
}

function hear(data: string) {
  const told: Record<string, string> = JSON.parse(data);
  for (const [name, mark] of Object.entries(told)) {
    if (marks.has(name) && marks.get(name) !== mark) note(name);
    marks.set(name, mark);
  }
}

function note(name: string) {
  if (!changed.size) stream?.inTurn(tell);
  changed.add(name);
}

function tell() {
  const names = changed;
  changed = new Set();
  newsCame(names);
}

/** Begins to listen once the page has asked its first questions, and so knows what to follow. */
export function install() {
  const address = () => `${SB}/news/v1/stream?names=${[...followed]}`;
  stream = streamFrom(address, hear);
}
