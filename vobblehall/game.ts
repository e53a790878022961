import * as badges from './core/badges/badges.ts';
import * as deferral from './core/deferral.ts';
import * as drawer from './core/drawer.ts';
import * as feedBlanker from './core/feed-blanker.ts';
import * as glyphs from './core/glyphs.ts';
import * as items from './core/items.ts';
import * as sounds from './core/sounds.ts';
import { start } from './core/start.ts';
import * as tabs from './core/tabs.ts';

/** Every feature, in the order in which they start; a later one lies over the earlier ones. */
const features: Record<string, { install(): void }> = {
  'feed blanker': feedBlanker,
  badges,
  'first reads': deferral,
  'item markers': items,
  sounds,
  tabs,
  'page icons': glyphs,
  drawer,
};

for (const [name, feature] of Object.entries(features)) {
  try {
    feature.install();
  } catch (error) {
    console.error(`${name} did not start`, error);
  }
}

start();
