function stripBrackets(sql: string): string {
  const shorter = sql.replace(/\([^()]*\)/g, '');
  return shorter === sql ? sql : stripBrackets(shorter);
}

/** The columns in `set a = 1, b = 2 where …`; undefined where the syntax is another one. */
function updatedColumns(set: string) {
  const [list = ''] = stripBrackets(set).split(/\)|\b(?:where|from|returning)\b/i, 1);
  const columns = list.split(',').map((part) => /^\s*"?(\w+)"?\s*=/.exec(part)?.[1]);
  return columns.every((column) => column !== undefined) ? columns : undefined;
}

/** What a statement writes to: `table` for added or removed rows, `table.column` for updated columns. */
export function parseWrites(sql: string) {
  const writes = sql.matchAll(
    /\b(insert\s+into|delete\s+from|(?<!\b(?:do|for)\s+)update)\s+"?(\w+)"?((?:\s+(?:as\s+)?(?!set\b)\w+)?\s+set\b)?/gi,
  );
  return Array.from(writes).flatMap(({ 0: text, 2: table = '', 3: set, index }) => {
    const columns = set && updatedColumns(sql.slice(index + text.length));
    return columns ? columns.map((column) => `${table}.${column}`) : [table];
  });
}
