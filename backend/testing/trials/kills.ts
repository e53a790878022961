import { type RunningServer, startServer } from '../running-server.ts';

/**
 * Kills the server again and again while each player does one thing after the other there. Hands back the one that runs
 * after the last kill.
 */
export async function killWhileBusy<Player>(
  { kills, first, settings }: { kills: number; first: RunningServer; settings: NodeJS.ProcessEnv },
  players: Player[],
  act: (server: RunningServer, player: Player) => Promise<unknown>,
) {
  let server = first;
  async function goOn(player: Player) {
    // A server that is gone answers nothing.
    for (let failures = 0; failures < 3; ) await act(server, player).catch(() => failures++);
  }
  for (let kill = 0; kill < kills; kill++) {
    const dying = new Promise((done) => setTimeout(done, 500 + Math.random() * 2000)).then(() =>
      server.end('SIGKILL'),
    );
    await Promise.all([...players.map(goOn), dying]);
    server = await startServer(settings);
  }
  return server;
}
