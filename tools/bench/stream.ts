import http from 'node:http';
import type { RunningServer } from '../../backend/testing/running-server.ts';
import type { Trader } from '../../backend/testing/trials/kill-trial.ts';

/** Everything that an open page subscribes to. */
const NAMES =
  'empire_map,empire_board,empire_district_map,empire_traffic,empire_cosmetics,empire_events,empire_market,empire_likes_week,empire_war_live,empire_war_control,empire_zezo_info,empire_avatars,empire_market_list,empire_holder_board,korl_burn_totals,empire_titles,building_sites,purse,dealings,talk:m0,online,mail,deeds';

/** Opens a page's stream, and waits for its first event. `onChange` receives the names of everything that changes. */
export function listen({ address }: RunningServer, { token }: Trader, onChange: (names: string[]) => void) {
  const headers = { authorization: `Bearer ${token}` };
  return new Promise<http.ClientRequest>((begun, failed) => {
    const stream = http.get(
      `${address}/news/v1/stream?names=${NAMES}`,
      { headers, agent: false },
      (answer) => {
        if (answer.statusCode !== 200) failed(new Error(`The stream answers ${answer.statusCode}`));
        answer.on('error', () => {});
        answer.on('data', (text) => {
          begun(stream);
          onChange(Array.from(String(text).matchAll(/"([\w:]+)":/g), ([, name = '']) => name));
        });
      },
    );
    stream.on('error', failed);
  });
}
