import type { CreationQuota } from '../../../../records/creations/creation.ts';
import { rpc } from '../../../core/backend.ts';
import { el } from '../../../shared/elements.ts';

/** Shows how many renders the player may still put on chain this week, if there is a limit. */
export function quotaLine() {
  const line = el('p', 'crsaid');
  line.hidden = true;
  const show = (quota: CreationQuota) => {
    line.textContent = textOf(quota);
    line.hidden = !line.textContent;
  };
  rpc('empire_cr_quota_me').then(show, () => {});
  return line;
}

function textOf({ render, render_max: most, next }: CreationQuota) {
  if (!most) return '';
  const left = Math.max(0, most - render);
  const free = '🎟️ Render as much as you like. You ';
  if (left)
    return `${free}can put ${left} more render${left > 1 ? 's' : ''} onchain this week (max ${most}).`;
  const day = new Date(next).toLocaleDateString('en-GB', {
    weekday: 'long',
    day: 'numeric',
    month: 'short',
  });
  return `${free}put ${most} renders onchain this week; more from ${day} or buy an extra slot with $KORL.`;
}
