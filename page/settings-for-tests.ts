import { readSettings } from '../settings.ts';

/** In unit tests, no server writes the settings into the page. */
globalThis.SETTINGS = { ...readSettings({}).page, backend: 'http://city.test' };
