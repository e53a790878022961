import { say } from '../../shared/elements.ts';

/** Shows a result below a button, and scrolls to it. On phones, the bar at the bottom may cover that line. */
export function showAndScroll(line: HTMLElement | null, text: string, classes: 'up' | 'dn') {
  say(line, text, classes);
  if (text) line?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
}
