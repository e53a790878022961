import { localNumbers, NUMBER } from '../../shared/numbers.ts';

/**
 * What a language says for our English texts. A `#` stands for any number, `{}` for a thing, which has a name in that
 * language too, and `{@}` for what somebody is called.
 */
export type Texts = Record<string, string>;

/** Icons and signs around a text have no language. */
const SIGNS = /^([^A-Za-z\d$@+("]*)(.*?)([\s·›]*)$/s;
/** Between two sentences. */
const BORDER = /(?<=[.!?]) (?=\S)/;
/** Words, and the units of a time: 3h 12m. */
const LETTERS = /[A-Za-z]{2}|\d[dhms]\b/;
/** Players read the same texts again and again; those that name players or times would pile up. */
const MOST = 4000;
/** What a text leaves open. */
const SPACES = /#|\{@?\}/g;

/**
 * Says an English text in a language. What isn't known as a whole is said piece by piece, as our texts are put
 * together: lines, parts around a dot, sentences, and lists. What isn't known at all stays English.
 */
export function translator(language: string, texts: Texts) {
  const found = new Map<string, string | undefined>();
  const known = new Map(Object.entries(texts));
  // "Build {}?" would take everything that "Build {} for # ¢?" says better.
  const patterns = [...known]
    .filter(([english]) => /\{@?\}/.test(english))
    .sort(([one], [other]) => other.length - one.length)
    .map(toPattern);
  const list = new Intl.ListFormat(language);
  const [space, stop] = language === 'zh' ? ['', '。'] : [' ', '.'];

  function find(text: string): string | undefined {
    if (found.has(text)) return found.get(text);
    const [, before = '', words = '', after = ''] = SIGNS.exec(text) ?? [];
    const said = LETTERS.test(words) ? findWords(words) : undefined;
    if (found.size >= MOST) found.clear();
    found.set(text, said && before + said + after);
    return found.get(text);
  }

  function findWords(text: string) {
    // A single word has no parts, and most of them are names.
    if (!text.includes(' ')) return whole(text);
    return (
      whole(text) ??
      parts(text, '\n', '\n') ??
      parts(text, ' · ', ' · ') ??
      named(text) ??
      sentences(text) ??
      listed(text)
    );
  }

  function whole(text: string) {
    const words = known.get(text.replace(NUMBER, '#'));
    return words && fill(words, text.match(NUMBER) ?? [], []);
  }

  function named(text: string) {
    for (const { pattern, words, kinds } of patterns) {
      const [, ...filled] = pattern.exec(text) ?? [];
      // What a thing is called ends before the sentence does.
      if (!filled.length || filled.some((name, at) => kinds[at] === '{}' && BORDER.test(name))) continue;
      const numbers = filled.filter((_, at) => kinds[at] === '#');
      const names = filled.map((name, at) => (kinds[at] === '{}' ? nameOf(name) : name));
      return fill(
        words,
        numbers,
        names.filter((_, at) => kinds[at] !== '#'),
      );
    }
  }

  function nameOf(name: string) {
    return find(name) ?? find(name.replace(/^(an?|the) /, '')) ?? localNumbers(name, language);
  }

  function sentences(text: string) {
    return parts(text, BORDER, space);
  }

  function parts(text: string, border: string | RegExp, between: string) {
    const pieces = text.split(border);
    if (pieces.length > 1 && pieces.some(find)) return pieces.map(say).join(between);
  }

  function listed(text: string) {
    if (!text.endsWith('.')) return;
    const alone = whole(text.slice(0, -1));
    if (alone) return alone + stop;
    const items = itemsOf(text.charAt(0).toLowerCase() + text.slice(1, -1));
    if (!items) return;
    const sentence = list.format(items);
    return sentence.charAt(0).toUpperCase() + sentence.slice(1) + stop;
  }

  /** An item may hold a comma or an "and" of its own. */
  function itemsOf(text: string): string[] | undefined {
    const all = whole(text);
    if (all) return [all];
    for (const { index, 0: border } of text.matchAll(/, | and /g)) {
      const first = whole(text.slice(0, index));
      const others = first && itemsOf(text.slice(index + border.length));
      if (others) return [first, ...others];
    }
  }

  function fill(words: string, numbers: string[], names: string[]) {
    const [number, name] = [numbers.values(), names.values()];
    return words.replace(SPACES, (kind) =>
      kind === '#' ? localNumbers(number.next().value ?? '', language) : (name.next().value ?? ''),
    );
  }

  function say(text: string) {
    return find(text) ?? localNumbers(text, language);
  }

  return say;
}

function toPattern([english, words]: [string, string]) {
  const kinds = english.match(SPACES) ?? [];
  const source = english
    .replace(/[.*+?^$()|[\]\\]/g, '\\$&')
    .replace(/\{@?\}/g, '(.+?)')
    .replaceAll('#', `(${NUMBER.source})`);
  return { pattern: new RegExp(`^${source}$`), words, kinds };
}
