import { type RunningServer, startServer } from '../running-server.ts';

/** Repeatedly kills and restarts the server while players keep acting. Returns the last server, still running. */
export async function killWhileBusy<Player>(
  { kills, first, settings }: { kills: number; first: RunningServer; settings: NodeJS.ProcessEnv },
  players: Player[],
  act: (server: RunningServer, player: Player) => Promise<unknown>,
) {
  let server = first;
  async function keepActing(player: Player) {
    // The server is down after several failures in a row.
    for (let failures = 0; failures < 3; ) await act(server, player).catch(() => failures++);
  }
  for (let kill = 0; kill < kills; kill++) {
    const dying = new Promise((done) => setTimeout(done, 500 + Math.random() * 2000)).then(() =>
      server.end('SIGKILL'),
    );
    await Promise.all([...players.map(keepActing), dying]);
    server = await startServer(settings);
  }
  return server;
}
