import { MINUTE } from '../../../../records/time.ts';
import { zezoT } from '../../../core/language/language.ts';
import { toast } from '../../../core/message.ts';
import { canNotifyOnDevice, closeOverlaysFirst, notifyOnDevice } from '../../../core/notices.ts';
import { lab, loadPrices, P, pricesChanged } from '../../../core/page/prices.ts';
import { visit } from '../../../core/page/tabs.ts';
import { bell } from '../../../core/sounds.ts';
import { usd } from '../../../shared/format.ts';
import { deskPrice, deskPricesLoaded, readDeskPrices } from '../prices.ts';
import { type Alert, readWatchlist, WL, wlSave } from './state.ts';

/** Milliseconds between alerts that are due at the same time. */
const ALERT_INTERVAL_MS = 1800;

/**
 * Checks price alerts in all sections. In the background, they appear as notifications of the device. Alerts from before
 * the older games were switched off use the page's own prices.
 */
export function install() {
  const isOff = SETTINGS.vobbleOff;
  readWatchlist();
  // Another tab has changed them.
  window.addEventListener('storage', readWatchlist);
  (isOff ? pricesChanged : deskPricesLoaded).after('price alerts', wlCheck);
  const reload = isOff ? loadPrices : readDeskPrices;
  setInterval(() => document.hidden && canNotifyOnDevice() && WL.alerts.length && reload(), MINUTE);
}

/** Alerts wait if the page is in the background and the device allows no notifications. */
function canNotify() {
  return !document.hidden || canNotifyOnDevice();
}

function wlCheck() {
  const reached = WL.alerts.filter(isReached);
  if (!reached.length || !canNotify()) return;
  WL.alerts = WL.alerts.filter((alert) => !reached.includes(alert));
  wlSave();
  reached.forEach((alert, index) => {
    const text = `Price alert: ${lab(alert.s)} ${sideOf(alert)}`;
    const link = SETTINGS.vobbleOff ? undefined : linkTo(alert);
    const notice = zezoT(`${lab(alert.s)} is ${sideOf(alert)}`);
    notifyOnDevice(`alert-${alert.s}`, notice, link, zezoT('KORLAN price alert'));
    setTimeout(() => {
      toast(zezoT(text), true, link);
      bell();
    }, index * ALERT_INTERVAL_MS);
  });
}

function linkTo({ s }: Alert) {
  return closeOverlaysFirst({ text: 'Trade', press: () => visit(`#desk?sym=${s}`) });
}

function isReached({ s, p, d }: Alert) {
  const price = (deskPrice(s) ?? P.get(s))?.price;
  return price !== undefined && (d > 0 ? price >= p : price <= p);
}

/** Returns text such as "above $20.00". */
export function sideOf({ p, d }: Alert) {
  return `${d > 0 ? 'above' : 'below'} ${usd(p)}`;
}
