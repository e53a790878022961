import { configDefaults, defineConfig } from 'vitest/config';

const exclude = [...configDefaults.exclude, '.build'];

export default defineConfig({
  test: {
    testTimeout: 30_000,
    hookTimeout: 60_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'unit',
          include: ['**/*.test.ts'],
          exclude: [...exclude, 'tests'],
          setupFiles: ['page/settings-for-tests.ts'],
        },
      },
      { extends: true, test: { name: 'journeys', include: ['tests/**/*.test.ts'], exclude } },
    ],
  },
});
