import { readSettings } from '../settings.ts';

/** Unit tests run without a page, so nobody has written the settings into it. */
globalThis.SETTINGS = { ...readSettings({}).page, backend: 'http://city.test' };
