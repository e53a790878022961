const ALWAYS = '(min-width: 0px)';
const NEVER = '(min-width: 99999px)';

/** The original condition of each rule, which is overwritten. */
const written = new WeakMap<CSSMediaRule, string>();

/** Makes `prefers-color-scheme` rules follow the player's choice instead of the system's. */
export function themedRules(theme: 'light' | 'dark') {
  for (const sheet of document.styleSheets) {
    try {
      rewrite(sheet.cssRules, theme);
    } catch {
      // Style sheets from other origins can't be read.
    }
  }
}

/** Replaces `prefers-color-scheme` by a condition that always or never holds. */
export function inTheme(media: string, theme: 'light' | 'dark') {
  return media.replace(/\(\s*prefers-color-scheme\s*:\s*(light|dark)\s*\)/gi, (_, asked: string) =>
    asked.toLowerCase() === theme ? ALWAYS : NEVER,
  );
}

function rewrite(rules: CSSRuleList, theme: 'light' | 'dark') {
  for (const rule of rules) {
    if (rule instanceof CSSMediaRule) {
      const first = written.get(rule) ?? rule.media.mediaText;
      written.set(rule, first);
      const media = inTheme(first, theme);
      if (rule.media.mediaText !== media) rule.media.mediaText = media;
    }
    if (rule instanceof CSSGroupingRule) rewrite(rule.cssRules, theme);
  }
}
