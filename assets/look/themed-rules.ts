const ALWAYS = '(min-width: 0px)';
const NEVER = '(min-width: 99999px)';

/** What each rule said first: rewriting what was rewritten would lose it. */
const written = new WeakMap<CSSMediaRule, string>();

/** Styles ask for the system's look; the player's choice goes before it. */
export function themedRules(theme: 'light' | 'dark') {
  for (const sheet of document.styleSheets) {
    try {
      rewrite(sheet.cssRules, theme);
    } catch {
      // A sheet from elsewhere can't be read.
    }
  }
}

/** A media condition in which one look always holds, and the other one never. */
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
