/** Runs in a test's server before its own code, and lets time pass on the city's chain when the test says so. */
const { now } = Date;
let ahead = 0;
Date.now = () => now() + ahead;

process.on('message', (seconds) => {
  ahead += 1000 * Number(seconds);
  process.send?.(ahead);
});
