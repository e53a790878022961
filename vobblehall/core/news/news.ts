import { SB } from '../../shared/address.ts';
import { AUTH } from '../player.ts';
import { slot } from '../slot.ts';
import { hdr } from '../token.ts';
import { streamFrom } from './stream.ts';

/** Milliseconds in which new names are collected for one request. */
const BATCH_MS = 1000;

/** The views and signs (`backend/signs/`) that the page follows, and their current versions. */
const followed = new Set<string>();
const versions = new Map<string, string>();
/** The number of changes. A version may return to an earlier value, but data read in between is stale. */
const changeCounts = new Map<string, number>();
/** The versions of views that were read whole. */
const readVersions = new Map<string, string>();
let pending: [name: string, mark: string][] = [];
/** The player for whom the stream is open, as some news are private. */
let streamPlayer: string | null | undefined;
let stream: ReturnType<typeof streamFrom> | undefined;
let openTimer: ReturnType<typeof setTimeout> | undefined;
let isWaiting = false;

/** Milliseconds between polls while there is no stream. */
const POLL_INTERVAL_MS = 4000;
const refreshers = new Map<HTMLElement, { follows: string[]; run: () => unknown }>();

/** Runs when followed views or signs have changed, or may have changed since the page has read them. */
export const viewsChanged = slot((names: ReadonlySet<string>) => {
  for (const [element, { follows, run }] of refreshers)
    if (element.isConnected && follows.some((name) => names.has(name))) run();
});

/** Calls `refresh` when these views or signs change, until the element is removed. Polls if there is no stream. */
export function refreshOnChange(element: HTMLElement, follows: string[], refresh: () => unknown) {
  versionsOf(...follows);
  const run = oneAtATime(refresh);
  refreshers.set(element, { follows, run });
  const timer = setInterval(() => {
    if (!element.isConnected) {
      refreshers.delete(element);
      clearInterval(timer);
    } else if (!document.hidden && !versionsOf(...follows)) run();
  }, POLL_INTERVAL_MS);
}

/** Runs one call at a time, as it may ask the player something. Calls in between cause one more afterwards. */
function oneAtATime(refresh: () => unknown) {
  let isRunning = false;
  let isRequested = false;
  return async () => {
    isRequested = true;
    if (isRunning) return;
    isRunning = true;
    while (isRequested) {
      isRequested = false;
      try {
        await refresh();
      } catch {
        // The next news trigger a retry.
      }
    }
    isRunning = false;
  };
}

/** A cache key for the current state of views and signs. Undefined until the stream has reported all of them. */
export function versionsOf(...names: string[]) {
  const all = names.map(currentVersion);
  if (all.includes(undefined)) return;
  return [...all, ...names.map((name) => changeCounts.get(name))].join(' ');
}

/** Whether a view is unchanged since it was read whole, in this version. */
export function isCurrent(name: string, version: string) {
  return currentVersion(name) === version;
}

function currentVersion(name: string) {
  if (streamPlayer !== AUTH?.handle) resetStream();
  if (!followed.has(name)) follow(name);
  return stream?.isLive() ? versions.get(name) : undefined;
}

/** Whether a view or sign has changed since the page first heard of it, or has read it. */
export function hasChanged(name: string) {
  return changeCounts.has(name) || (readVersions.has(name) && readVersions.get(name) !== versions.get(name));
}

/** Runs before the player is notified of something, which may make the data of a screen stale. */
export function beforeNotification(name: string, act: () => void) {
  viewsChanged.after(name, (names) => {
    if (names.has('mail') && hasChanged('mail')) act();
  });
}

/** Stores the version of a view that was read whole, to detect changes from before the stream is open. */
export function recordVersion(name: string, version: string) {
  readVersions.set(name, version);
}

function follow(name: string) {
  followed.add(name);
  scheduleOpen();
}

function resetStream() {
  streamPlayer = AUTH?.handle;
  versions.clear();
  pending = [];
  if (followed.size) scheduleOpen();
}

function scheduleOpen() {
  if (!stream) return;
  clearTimeout(openTimer);
  openTimer = setTimeout(stream.open, BATCH_MS);
}

/** The first message of a stream lists everything that the page follows and may read. */
function receive(data: string, isFirst: boolean) {
  const received: Record<string, string> = JSON.parse(data);
  if (isFirst) for (const name of versions.keys()) if (!(name in received)) versions.delete(name);
  pending.push(...Object.entries(received));
  if (isWaiting) return;
  isWaiting = true;
  stream?.afterRandomDelay(applyChanges);
}

/** The first version of a view counts as a change, too, unless the page has read exactly that. */
function applyChanges() {
  isWaiting = false;
  // When the page becomes visible, a new stream reports this again.
  if (document.hidden) return;
  const news = new Set<string>();
  for (const [name, version] of pending) {
    const before = versions.get(name) ?? readVersions.get(name);
    if (before !== version) news.add(name);
    if (before && before !== version) changeCounts.set(name, (changeCounts.get(name) ?? 0) + 1);
    versions.set(name, version);
  }
  pending = [];
  if (news.size) viewsChanged(news);
}

/** The stream opens after the page's first requests, which determine what it follows. */
export function install() {
  const address = () => `${SB}/news/v1/stream?names=${[...followed]}`;
  stream = streamFrom(address, hdr, receive);
}
