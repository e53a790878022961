import type { PublicSettings } from '../../settings.ts';
import type { HttpResponse } from './http.ts';

export function escapeHtml(text: string) {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

export function settingsScript(settings: PublicSettings) {
  return `<script>SETTINGS = ${JSON.stringify(settings).replaceAll('<', '\\u003c')}</script>`;
}

const style = `
  body { display: grid; grid-template: none; place-content: center }
  main { grid-area: auto; display: grid; gap: 16px; width: min(440px, 92vw); padding: 24px 0 }
  .cbox { display: grid; gap: 14px; padding: 24px }
  h1 { margin: 0; font: var(--title) }
  pre { margin: 0; white-space: pre-wrap; overflow-wrap: anywhere; font: inherit }
  pre a { color: var(--gold-text) }
  p:empty { display: none }`;

/** Links to the page that the player came from, which may be the phone app's instead of the website. */
export const backLink = `<a class="btn ghost" href="/vobblehall/" target="_top">Back to the city</a>
  <script>
    if (document.referrer.startsWith(location.origin + '/vobblehall/'))
      document.currentScript.previousElementSibling.href = document.referrer;
  </script>`;

export function smallPage(title: string, boxes: string): HttpResponse {
  return {
    type: 'text/html',
    body: `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<link rel="icon" type="image/webp" href="/vobblehall/pictures/coin.webp">
<link rel="stylesheet" href="/vobblehall/look/values.css">
<link rel="stylesheet" href="/vobblehall/look/page.css">
<link rel="stylesheet" href="/vobblehall/look/parts.css">
<style>${style}</style>
<main>${boxes}</main>
</html>`,
  };
}
