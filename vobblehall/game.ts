import * as deferral from './core/deferral.ts';
import * as items from './core/items.ts';

/** Every feature, in the order in which they start; a later one lies over the earlier ones. */
const features: Record<string, { install(): void }> = {
  'first reads': deferral,
  'item markers': items,
};

for (const [name, feature] of Object.entries(features)) {
  try {
    feature.install();
  } catch (error) {
    console.error(`${name} did not start`, error);
  }
}
