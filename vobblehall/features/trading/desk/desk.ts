/*
 * Registers the desk's section and its tab, whose page code loads through a dynamic import, and
 * shows a toast when the exchange opens.
 */
import { ChartCandlestick } from 'lucide-static';
import { BELL_MINUTES } from '../../../../records/trading/desk.ts';
import { toast } from '../../../core/message.ts';
import { refreshDesk } from '../../../core/page/page-calls.ts';
import { tabPage } from '../../../core/page/tab-page.ts';
import { bellInfo } from '../mood/opening-bell.ts';
import { BELL_LIMIT_TEXT } from '../points.ts';
import { openSection } from '../section.ts';

export function install() {
  openSection('desk', 'Dozi Dure', ChartCandlestick, 'Trading desk');
  tabPage('desk', () => import('./desk-page.ts'));
  // Starts as true, so a first refresh during a live bell stays silent. Only a change from not
  // live to live shows the toast.
  let wasLive = true;
  // The page refreshes the desk when the exchange opens.
  refreshDesk.after('opening bell', () => {
    const { live } = bellInfo();
    if (live && !wasLive)
      toast(
        `🔔 Opening bell! For ${BELL_MINUTES} minutes, profit on new trades counts double, ${BELL_LIMIT_TEXT}.`,
      );
    wasLive = live;
  });
}
