import { localNumbers, NUMBER } from '../../shared/numbers.ts';

/**
 * Translations by English text. `#` is any number, `{}` a thing, which is translated as well, and `{@}` a name. `##` is
 * a place such as #1, and `±#` a number that may have a sign. If a language needs another order, `{2}` is the second
 * name or thing of the English text, and `{#2}` its second number.
 */
export type Texts = Record<string, string>;

/**
 * Splits off icons and signs around a text, such as ⟦milk⟧, which need no translation. A minus stays with its number.
 */
const SURROUNDING_ICONS = /^((?:⟦\w+⟧|(?![-−]\d)[^A-Za-z\d$@+("])*)(.*?)([\s·›•]*)$/s;
/** Between two sentences. */
const SENTENCE_BREAK = /(?<=[.!?]) (?=\S)/;
/** Matches texts that can't be names, as they reach beyond the end of a sentence. */
const SENTENCE_END = /[.!?] |[.?]$/;
/** Matches the start of plain English words. Players also write names in lower case, such as "moon house". */
const PLAIN_WORDS =
  /^(?:this|that|these|those|your|their|its|every|each|all|another|more|back|about|for|from|to|of|at|in|on|by|with) /;
/** Other languages have their own articles, or none. */
const ARTICLE = /^(an?|the) /;
/** Matches articles at the start of sentences, too. */
const ANY_ARTICLE = new RegExp(ARTICLE.source, 'i');
const MONTH =
  'Jan(?:uary)?|Feb(?:ruary)?|Mar(?:ch)?|Apr(?:il)?|May|June?|July?|Aug(?:ust)?|Sept?(?:ember)?|Oct(?:ober)?|Nov(?:ember)?|Dec(?:ember)?';
/** Dates as the game writes them: 24 Dec, December 2026, 24 Dec 2026 or Thu 24 Dec, 13:00. */
const DATE = new RegExp(
  `^(?:([A-Z][a-z]{2}),? )?(?:(\\d{1,2}) )?(${MONTH})(?: (\\d{4}))?(?:, (\\d\\d:\\d\\d))?$`,
);
/** Words, and units of time, such as 3h 12m. */
const LETTERS = /[A-Za-z]{2}|\d[dhms]\b/;
/** Limits the cache, as texts with names or times are rarely repeated. */
const MAX_CACHED = 4000;
/** The placeholders in a text. */
const PLACEHOLDERS = /[#±]?#|\{(?:@?|#?\d)\}/g;

/** Returns a function that translates English texts. Splits unknown ones into lines, sentences and lists. */
export function translator(language: string, texts: Texts) {
  const cache = new Map<string, string | undefined>();
  const translations = new Map(Object.entries(texts));
  // Specific patterns first: "Build {}?" also matches "Build {} for # ¢?", and "Buy {@}" matches all of "Buy {}".
  const patterns = [...translations]
    .filter(([english]) => /\{@?\}|±#/.test(english))
    .map(toPattern)
    .sort((one, other) => other.length - one.length || one.names - other.names);
  const list = new Intl.ListFormat(language);
  const [space, comma, stop] = language === 'zh' ? ['', '、', '。'] : [' ', ', ', '.'];

  function find(text: string): string | undefined {
    if (cache.has(text)) return cache.get(text);
    const [, before = '', words = '', after = ''] = SURROUNDING_ICONS.exec(text) ?? [];
    const translated = LETTERS.test(words) ? (findWords(words) ?? behindMinus(words)) : undefined;
    if (cache.size >= MAX_CACHED) cache.clear();
    cache.set(text, translated && before + translated + after);
    return cache.get(text);
  }

  function behindMinus(text: string) {
    const translated = /^[-−]/.test(text) && findWords(text.slice(1));
    return translated ? text.charAt(0) + translated : undefined;
  }

  function findWords(text: string) {
    // A single word has no parts, and is mostly a name.
    if (!text.includes(' ')) return whole(text);
    return (
      whole(text) ??
      date(text) ??
      parts(text, '\n', '\n') ??
      parts(text, ' · ', ' · ') ??
      joined(text) ??
      named(text) ??
      sentences(text) ??
      remarked(text) ??
      listed(text)
    );
  }

  function whole(text: string) {
    const words = translations.get(text.replace(NUMBER, '#'));
    return words && fill(words, text.match(NUMBER) ?? [], []);
  }

  function date(text: string) {
    const [, weekday = '', day, month, year, time] = DATE.exec(text) ?? [];
    const at = day || year ? Date.parse(`${day ?? 1} ${month?.slice(0, 3)} ${year ?? 2000} UTC`) : 0;
    if (!at) return;
    const parts = { day: day && 'numeric', month: 'short', year: year && 'numeric', timeZone: 'UTC' };
    const formatted = new Intl.DateTimeFormat(language, parts as Intl.DateTimeFormatOptions).format(at);
    return [whole(weekday), formatted, time].filter(Boolean).join(' ');
  }

  /** Uses the longest pattern that leaves little English. A shorter one may take half a sentence for a name. */
  function named(text: string) {
    let mixture: string | undefined;
    let minLength = 0;
    for (const { pattern, words, kinds, fixedPart, length, isBare, hasReason } of patterns) {
      if (length < minLength) break;
      if (!text.includes(fixedPart)) continue;
      const [, ...filled] = pattern.exec(text) ?? [];
      const isEnded = (name: string, at: number) =>
        SENTENCE_END.test(name) && !isQuoted(name, text) && !(hasReason && at === filled.length - 1);
      if (!filled.length || filled.some(isEnded)) continue;
      const numbers = filled.filter((_, at) => kinds[at]?.endsWith('#'));
      const translateThing = isBare ? whole : nameOf;
      const names = filled.map((name, at) => (kinds[at] === '{}' ? translateThing(name) : name));
      const untranslated = filled.filter((_, at) => names[at] === undefined).join('');
      // Half a sentence in each language is worse than none.
      if (untranslated && (isBare || mixture || (untranslated.length > length && !hasReason))) continue;
      const isPlain = (name: string, at: number) =>
        (kinds[at] === '{@}' || names[at] === undefined) && PLAIN_WORDS.test(name);
      if (!hasReason && filled.some(isPlain)) continue;
      const translated = filled.map((name, at) => {
        const isThing = kinds[at] === '{}';
        return names[at] ?? localNumbers(isThing ? name.replace(ARTICLE, '') : name, language);
      });
      const sentence = fill(
        words,
        numbers,
        translated.filter((_, at) => !kinds[at]?.endsWith('#')),
      );
      if (!untranslated) return sentence;
      mixture = sentence;
      minLength = length;
    }
    return mixture;
  }

  function nameOf(name: string) {
    const parts = name.includes(' and ') ? itemsOf(name) : undefined;
    if (parts) return list.format(parts);
    if (!LETTERS.test(name)) return localNumbers(name, language);
    return find(name) ?? find(name.replace(ANY_ARTICLE, ''));
  }

  /** Texts with remarks in brackets: "+12 points (teamwork +3)", "10 shares (1.0%)". */
  function remarked(text: string) {
    const pieces = text.split(/ (?=\()/);
    if (pieces.length > 1 && pieces.every((piece) => find(piece) || !LETTERS.test(piece)))
      return pieces.map(translate).join(space);
  }

  function sentences(text: string) {
    return parts(text, SENTENCE_BREAK, space);
  }

  function parts(text: string, border: string | RegExp, between: string) {
    const pieces = text.split(border);
    if (pieces.length > 1 && pieces.some(find)) return pieces.map(translate).join(between);
  }

  function listed(text: string): string | undefined {
    const parts = text.split(', ');
    if (parts.length > 1 && parts.every((part) => find(part) || !LETTERS.test(part)))
      return parts.map(translate).join(comma);
    if (!text.endsWith('.')) return;
    const words = text.slice(0, -1);
    const alone = whole(words) ?? named(words) ?? listed(words);
    if (alone) return alone + stop;
  }

  /** Sentences that list several items: "Do a mission, work a job and ring the bell." */
  function joined(text: string) {
    if (!text.endsWith('.')) return;
    const items = itemsOf(text.charAt(0).toLowerCase() + text.slice(1, -1));
    if (!items) return;
    const sentence = list.format(items);
    return sentence.charAt(0).toUpperCase() + sentence.slice(1) + stop;
  }

  /** Splits a list. Its items may contain a comma or an "and" themselves. */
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
    return words.replace(PLACEHOLDERS, (space) => {
      const nth = Number(/\d/.exec(space)) - 1;
      if (!space.includes('#')) return names[nth] ?? name.next().value ?? '';
      return localNumbers(numbers[nth] ?? number.next().value ?? '', language);
    });
  }

  function translate(text: string): string {
    // Some texts keep numbers and their units on one line. The translations have plain spaces there.
    if (/\d\u00a0/.test(text))
      return translate(text.replaceAll('\u00a0', ' ')).replace(/(\d) (?=[¢$%\p{L}])/gu, '$1\u00a0');
    return find(text) ?? localNumbers(text, language);
  }

  return translate;
}

function isQuoted(name: string, text: string) {
  return text.includes(`“${name}”`) || text.includes(`"${name}"`);
}

function toPattern([english, words]: [string, string]) {
  const kinds = english.match(PLACEHOLDERS) ?? [];
  const source = english
    .replace(/[.*+?^$()|[\]\\]/g, '\\$&')
    .replace(/\{@?\}/g, '(.+?)')
    .replace(/±#/g, `([+−-]?${NUMBER.source})`)
    .replace(/(#?)#/g, `$1(${NUMBER.source})`);
  // The longest fixed part rules out most patterns before their slower regular expression is tried.
  const [fixedPart = ''] = english.split(PLACEHOLDERS).sort((one, other) => other.length - one.length);
  const { length } = english.replace(PLACEHOLDERS, '');
  const names = kinds.filter((kind) => kind === '{@}').length;
  // "{} of {@}" would match nearly any sentence.
  const isBare = /^\{\} \w+ \{@?\}$/.test(english);
  // The reason for a failure follows, in whole sentences.
  const hasReason = english.endsWith(': {}');
  return { pattern: new RegExp(`^${source}$`), words, kinds, fixedPart, length, names, isBare, hasReason };
}
