import { type Browser, chromium } from 'playwright-core';
import { chromium as findChromium } from '../tools/chromium.js';

/** Chromium only takes one list of features to disable, so Playwright's own list is repeated here. */
const leftOut = [
  // Chromium's address bar menus are pages of their own. Each window would open two.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
];

let launched: Promise<Browser> | undefined;

/** The browser for all journeys of a worker. It can't reach other hosts. */
export async function openBrowser(): Promise<Browser> {
  launched ??= chromium.launch({
    executablePath: findChromium(),
    args: [
      '--no-sandbox',
      '--disable-gpu',
      '--host-resolver-rules=MAP * ~NOTFOUND, EXCLUDE localhost',
      `--disable-features=${leftOut.join()}`,
    ],
  });
  const browser = await launched;
  if (browser.isConnected()) return browser;
  launched = undefined;
  return openBrowser();
}
