/** The parts of an answer that the game can act on. Each stands between three backticks, with its name behind the first. */

type Part = 'actions' | 'clan' | 'strategy';

export function block(text: string, part: Part) {
  const found = new RegExp(`\`\`\`${part}[^\\S\\n]*\\n(.*?)\`\`\``, 'is').exec(text);
  return found?.[1]?.trim() ?? null;
}

/** The same for a list; null where the text holds none that can be read. */
export function jblock(text: string, part: Part): Record<string, unknown>[] | null {
  try {
    const list = JSON.parse(block(text, part) ?? 'null');
    return Array.isArray(list) ? list.filter((each) => each && typeof each === 'object') : null;
  } catch {
    return null;
  }
}

const LONGEST = 3000;

/** What is left to be read. */
export function prose(text: string) {
  return text
    .replace(/```.*?```/gs, '')
    .replace(/^#+ */gm, '')
    .trim()
    .slice(0, LONGEST);
}
