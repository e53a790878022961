import { ZEZO } from '../../../map/state.ts';
import { zezoLoad } from '../../../map/sync/loading.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { ADB } from '../korl-balance.ts';
import { showGuide } from './guide.ts';
import { PLAT } from './sites.ts';
import { TBN } from './trade-bonus.ts';

/** Opens one of the platform's sites in a dialog. */
export function platOpen(key: string, tab?: string) {
  const site = PLAT[key];
  if (!site) return;
  const window = el('dialog', 'cplat');
  window.ariaLabel = site.title;
  const head = el('header');
  const tabs = el('div', 'cseg');
  const guide = el('div', 'cpguide');
  const frame = el('iframe');
  Object.assign(frame, { title: site.title, allow: 'clipboard-write' });

  let current = '';
  const showCurrent = () => showGuide(guide, key, current, () => window.close());
  const handleTrade = ({ data, source }: MessageEvent) => {
    if (data !== 'korl-traded' || source !== frame.contentWindow) return;
    TBN.at = 0;
    showCurrent();
  };

  const show = ([name, , address]: (typeof site.tabs)[number]) => {
    for (const button of tabs.children) {
      const isOn = (button as HTMLElement).dataset.tab === name;
      button.classList.toggle('on', isOn);
      button.ariaPressed = String(isOn);
    }
    frame.src = address;
    current = name;
    showCurrent();
  };
  for (const each of site.tabs) {
    const button = el('button', null, each[1]);
    button.type = 'button';
    button.dataset.tab = each[0];
    button.onclick = () => show(each);
    tabs.append(button);
  }
  head.append(el('h3', null, site.title));
  linkOut(head, 'Full site ↗', site.full);
  v3Btn(head, '✕', () => window.close(), 'ghost').ariaLabel = 'Close';
  window.append(head, tabs, guide, frame);
  window.onclose = () => {
    window.remove();
    globalThis.removeEventListener('message', handleTrade);
    readAgain();
  };
  const [first] = site.tabs;
  const initial = site.tabs.find(([name]) => name === tab) ?? first;
  if (initial) show(initial);
  globalThis.addEventListener('message', handleTrade);
  document.body.append(window);
  window.showModal();
}

export function isOpen() {
  return Boolean(document.querySelector('.cplat'));
}

/** The player may have traded on the site. */
function readAgain() {
  TBN.at = 0;
  ADB.at = 0;
  ZEZO.at = 0;
  void zezoLoad(true);
}
