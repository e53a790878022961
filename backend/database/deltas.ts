import { rowsOf } from './views.ts';

/** Answers with fewer bytes are sent whole. */
const MIN_BYTES = 20_000;
/** Rows that the history of a query holds. Clients that missed more get the whole answer. */
const MAX_HISTORY_ROWS = 20_000;

interface Step {
  /** The hash of the answer before this step. */
  hash: string;
  gone: string[];
  come: string[];
}

interface History {
  hash: string;
  rows: Set<string>;
  /** From old to new. */
  steps: Step[];
  /** Encoded deltas by the hash of the answer that they start from. */
  changes: Map<string, Buffer | undefined>;
}

/** Remembers how large answers change, so that clients with an earlier one only download the difference. */
export function openDeltas() {
  const questions = new Map<string, History>();

  function updateHistory(question: string, answer: Buffer, hash: string) {
    const before = questions.get(question);
    if (before?.hash === hash) return before;
    const rows = new Set(rowsOf(answer));
    const steps = before ? [...before.steps, stepFrom(before, rows)] : [];
    const cached = { hash, rows, steps: trimHistory(steps), changes: new Map() };
    questions.set(question, cached);
    return cached;
  }

  return {
    /** The rows removed and added since the answer with the hash `since`; undefined if the whole answer is better. */
    changesSince(question: string, answer: Buffer, { hash, since }: { hash: string; since: string }) {
      if (answer.length < MIN_BYTES) return undefined;
      const cached = updateHistory(question, answer, hash);
      const from =
        since === hash ? cached.steps.length : cached.steps.findLastIndex((step) => step.hash === since);
      if (from < 0) return undefined;
      if (!cached.changes.has(since)) cached.changes.set(since, encodeDelta(cached, from));
      return cached.changes.get(since);
    },
  };
}

function trimHistory(steps: Step[]) {
  let room = MAX_HISTORY_ROWS;
  const first = steps.findLastIndex(({ gone, come }) => {
    room -= gone.length + come.length;
    return room < 0;
  });
  return steps.slice(first + 1);
}

function stepFrom({ hash, rows: before }: History, now: Set<string>): Step {
  return {
    hash,
    gone: Array.from(before)
      .filter((row) => !now.has(row))
      .map(copyString),
    come: Array.from(now)
      .filter((row) => !before.has(row))
      .map(copyString),
  };
}

/** Copies a substring, which would otherwise keep the whole answer in memory. */
function copyString(row: string) {
  return Buffer.from(row).toString();
}

function encodeDelta({ rows, steps }: History, from: number) {
  const [removed, added] = [new Set<string>(), new Set<string>()];
  for (const step of steps.slice(from)) {
    for (const row of step.gone) if (!added.delete(row)) removed.add(row);
    for (const row of step.come) if (!removed.delete(row)) added.add(row);
  }
  if (removed.size + added.size >= rows.size / 4) return undefined;
  return Buffer.from(JSON.stringify({ gone: [...removed], come: [...added] }));
}
