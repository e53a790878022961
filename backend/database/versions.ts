import { markOf, rowsOf } from './views.ts';

/** Smaller answers are sent whole. */
const LARGE = 20_000;
const MOST_KEPT = 12;

interface Version {
  rows: Set<string>;
  /** What has changed since an earlier one, by its mark. */
  changes: Map<string, Buffer | undefined>;
}

/** Keeps the last answers to large questions, so that whoever has one of them only gets what has changed since. */
export function rememberedVersions() {
  const questions = new Map<string, Map<string, Version>>();

  function keep(question: string, answer: Buffer) {
    const versions = questions.get(question) ?? new Map<string, Version>();
    questions.set(question, versions);
    const mark = markOf(answer);
    const version = versions.get(mark) ?? { rows: new Set(rowsOf(answer)), changes: new Map() };
    versions.delete(mark);
    versions.set(mark, version);
    const [oldest = ''] = versions.keys();
    if (versions.size > MOST_KEPT) versions.delete(oldest);
    return { version, versions };
  }

  return {
    /** The rows that are gone and those that have come since the answer with a mark, unless that is too much or long ago. */
    changesSince(question: string, answer: Buffer, mark: string) {
      if (answer.length < LARGE) return undefined;
      const { version, versions } = keep(question, answer);
      const before = versions.get(mark);
      if (before && !version.changes.has(mark))
        version.changes.set(mark, changesIn(before.rows, version.rows));
      return version.changes.get(mark);
    },
  };
}

function changesIn(before: Set<string>, now: Set<string>) {
  const gone = Array.from(before).filter((row) => !now.has(row));
  const come = Array.from(now).filter((row) => !before.has(row));
  return gone.length + come.length < now.size / 4 ? Buffer.from(JSON.stringify({ gone, come })) : undefined;
}
