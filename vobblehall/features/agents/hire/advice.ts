/** Reads the machine-readable parts of an agent's answer: fenced code blocks, labelled by name. */

type BlockName = 'actions' | 'clan' | 'strategy';

export function block(text: string, part: BlockName) {
  const found = new RegExp(`\`\`\`${part}[^\\S\\n]*\\n(.*?)\`\`\``, 'is').exec(text);
  return found?.[1]?.trim() ?? null;
}

/** Parses a part that is a list. Null if it is missing or invalid. */
export function jblock(text: string, part: BlockName): Record<string, unknown>[] | null {
  try {
    const list = JSON.parse(block(text, part) ?? 'null');
    return Array.isArray(list) ? list.filter((each) => each && typeof each === 'object') : null;
  } catch {
    return null;
  }
}

const MAX_LENGTH = 3000;

/** Returns the readable text, without code blocks and heading marks. */
export function readableText(text: string) {
  return text
    .replace(/```.*?```/gs, '')
    .replace(/^#+ */gm, '')
    .trim()
    .slice(0, MAX_LENGTH);
}
