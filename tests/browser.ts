import { type Browser, chromium } from 'playwright-core';
import { chromium as findChromium } from '../tools/chromium.js';

/** Chromium knows one list of these, so what Playwright would leave out is named again. */
const leftOut = [
  // The menus below the address bar, which nobody sees here, are pages of their own, and each window opens two.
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

/** The browser for all journeys that a worker goes on. It reaches no other host. */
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
