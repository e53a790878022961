import { rowsOf } from './views.ts';

/** Smaller answers are sent whole. */
const LARGE = 20_000;
/** Of all changes together: whoever comes back after some hours in a busy city gets all of it. */
const MOST_ROWS = 20_000;

interface Step {
  /** The answer that it begins with. */
  mark: string;
  gone: string[];
  come: string[];
}

interface Known {
  mark: string;
  rows: Set<string>;
  /** How it came to this, the oldest first. */
  steps: Step[];
  /** What has changed since an earlier answer, by its mark. */
  changes: Map<string, Buffer | undefined>;
}

/** Keeps how the answers to large questions change, so that whoever has an earlier one only gets what is new since. */
export function openDeltas() {
  const questions = new Map<string, Known>();

  function keep(question: string, answer: Buffer, mark: string) {
    const before = questions.get(question);
    if (before?.mark === mark) return before;
    const rows = new Set(rowsOf(answer));
    const steps = before ? [...before.steps, stepFrom(before, rows)] : [];
    const known = { mark, rows, steps: latest(steps), changes: new Map() };
    questions.set(question, known);
    return known;
  }

  return {
    /** The rows that are gone and those that have come since the answer with a mark, unless that is too much or long ago. */
    changesSince(question: string, answer: Buffer, { mark, since }: { mark: string; since: string }) {
      if (answer.length < LARGE) return undefined;
      const known = keep(question, answer, mark);
      const from =
        since === mark ? known.steps.length : known.steps.findLastIndex((step) => step.mark === since);
      if (from < 0) return undefined;
      if (!known.changes.has(since)) known.changes.set(since, changesIn(known, from));
      return known.changes.get(since);
    },
  };
}

function latest(steps: Step[]) {
  let room = MOST_ROWS;
  const first = steps.findLastIndex(({ gone, come }) => {
    room -= gone.length + come.length;
    return room < 0;
  });
  return steps.slice(first + 1);
}

function stepFrom({ mark, rows: before }: Known, now: Set<string>): Step {
  return {
    mark,
    gone: Array.from(before)
      .filter((row) => !now.has(row))
      .map(apart),
    come: Array.from(now)
      .filter((row) => !before.has(row))
      .map(apart),
  };
}

/** A part of a text keeps the whole of it in memory, unless it is written anew. */
function apart(row: string) {
  return Buffer.from(row).toString();
}

function changesIn({ rows, steps }: Known, from: number) {
  const [gone, come] = [new Set<string>(), new Set<string>()];
  for (const step of steps.slice(from)) {
    for (const row of step.gone) if (!come.delete(row)) gone.add(row);
    for (const row of step.come) if (!gone.delete(row)) come.add(row);
  }
  if (gone.size + come.size >= rows.size / 4) return undefined;
  return Buffer.from(JSON.stringify({ gone: [...gone], come: [...come] }));
}
