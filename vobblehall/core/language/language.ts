import { ls, lss } from '../../shared/device.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';
import { unbroken } from '../../shared/format.ts';
import { settings } from '../../shared/settings.ts';
import { slot } from '../slot.ts';
import { translator } from './translator.ts';

/** The storage key of the last language's texts, so that the page opens in it immediately. */
const STORAGE_KEY = 'korl-city-words';

/** The page's language, and its translator. English needs none. */
let language = 'en';
let translate: ReturnType<typeof translator> | undefined;

export const languageChanged = slot(() => {});

/**
 * Translates an English text that is drawn, or that contains names. All others in the page are translated
 * automatically. `meant` selects one of several translations.
 */
export function zezoT(english: string, meant = english) {
  return translate ? unbroken(translate(meant)) : english;
}

/** Switches to the language that the player has chosen, as soon as its texts are loaded. */
export async function followLanguage() {
  const { lang } = settings();
  if (lang === language) return;
  language = lang;
  const stored = ls<{ lang: string; texts: string } | null>(STORAGE_KEY, null);
  const texts = stored?.lang === lang ? stored.texts : '';
  if (lang === 'en' || texts) setLanguage(lang, texts);
  if (lang === 'en') return;
  try {
    const fresh = await read(lang);
    if (lang !== language || fresh === texts) return;
    setLanguage(lang, fresh);
    lss(STORAGE_KEY, { lang, texts: fresh });
  } catch {
    // The cached texts stay in use. Without any, the page keeps its language, and the next choice retries.
    if (lang === language) language = document.documentElement.lang;
  }
}

async function read(lang: string) {
  const answer = await fetchWithTimeout(`/vobblehall/languages/${lang}.json`);
  if (!answer.ok) throw new Error(`There are no texts in ${lang}.`);
  return answer.text();
}

function setLanguage(lang: string, texts: string) {
  translate = texts ? translator(lang, JSON.parse(texts).texts) : undefined;
  document.documentElement.lang = lang;
  languageChanged();
}
