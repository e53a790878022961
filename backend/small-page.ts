import type { Answer } from './http.ts';

/** Text from outside inside of markup. */
export function plain(text: string) {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** A small page in the game's look. */
export function smallPage(title: string, markup: string): Answer {
  const sheets = ['values', 'page', 'parts'].map(
    (name) => `<link rel="stylesheet" href="/vobblehall/look/${name}.css">`,
  );
  return {
    type: 'text/html',
    body: `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
${sheets.join('\n')}
<style>body { display: grid; place-content: center; min-height: 100vh; padding: 16px } main { width: min(440px, 92vw); display: grid; gap: 12px } pre { white-space: pre-wrap; overflow-wrap: anywhere; font: inherit }</style>
<main>${markup}</main>
</html>`,
  };
}
