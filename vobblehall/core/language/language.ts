import { ls, lss } from '../../shared/device.ts';
import { fetchWithTimeout } from '../../shared/fetch-with-timeout.ts';
import { unbroken } from '../../shared/format.ts';
import { settings } from '../../shared/settings.ts';
import { slot } from '../slot.ts';
import { translator } from './translator.ts';

/** Where the texts of a language are kept on the device, as the server sent them: the page opens in it at once. */
const KEPT = 'korl-city-words';

/** The language that the page speaks, and how; English needs nothing. */
let language = 'en';
let say: ReturnType<typeof translator> | undefined;

/** The page speaks another language from now on, or has learnt more of it. */
export const languageChanged = slot(() => {});

/**
 * A text in the player's language, or in English as long as that has no words for it. The page's texts are translated
 * by themselves; this is for what is drawn, or put together with names. `meant` is what it is told by in the languages
 * that have several words for it.
 */
export function zezoT(english: string, meant = english) {
  return say ? unbroken(say(meant)) : english;
}

/** Speaks the language that the player has chosen, as soon as its texts are there. */
export async function followLanguage() {
  const { lang } = settings();
  if (lang === language) return;
  language = lang;
  const kept = ls<{ lang: string; texts: string } | null>(KEPT, null);
  const texts = kept?.lang === lang ? kept.texts : '';
  if (lang === 'en' || texts) speak(lang, texts);
  if (lang === 'en') return;
  try {
    const fresh = await read(lang);
    if (lang !== language || fresh === texts) return;
    speak(lang, fresh);
    lss(KEPT, { lang, texts: fresh });
  } catch {
    // What the device has kept goes on. Without it the page speaks as before, and the next choice asks again.
    if (lang === language) language = document.documentElement.lang;
  }
}

async function read(lang: string) {
  const answer = await fetchWithTimeout(`/vobblehall/languages/${lang}.json`);
  if (!answer.ok) throw new Error(`There are no texts in ${lang}.`);
  return answer.text();
}

function speak(lang: string, texts: string) {
  say = texts ? translator(lang, JSON.parse(texts).texts) : undefined;
  document.documentElement.lang = lang;
  languageChanged();
}
