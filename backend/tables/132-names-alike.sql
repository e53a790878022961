-- Maps a name to its appearance, to detect names that look alike. Letters of other alphabets, 0 and 1 become the
-- letters that they resemble. A capital I only becomes an l next to small letters.
create function look_of(name text) returns text
language sql immutable strict parallel safe as $$
  select lower(translate(
    regexp_replace(
      regexp_replace(normalize(name, NFKD), '[\u0300-\u036f]', '', 'g'),
      '(?<=[a-z])I|I(?=[a-z])', 'l', 'g'
    ),
    '01АВЕЅІЈКМНОРСТУХаеѕіјкморстухԁԛԝһӏΑΒΕΖΗΙΚΜΝΟΡΤΥΧαικνορτυχ',
    'olABESIJKMHOPCTYXaesijkmopctyxdqwhlABEZHIKMNOPTYXaikvoptux'
  ))
$$;

create index on players (look_of(handle));
create index on clans (look_of(name));
