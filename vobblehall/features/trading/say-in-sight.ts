import { say } from '../../shared/elements.ts';

/** Says below a button what has come of it. On a phone, that line may lie under the bar at the foot of the page. */
export function sayInSight(line: HTMLElement | null, text: string, classes: 'up' | 'dn') {
  say(line, text, classes);
  if (text) line?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
}
