-- How a name looks to a reader: letters of other alphabets count as those that they look like, and so do 0 and 1.
-- A capital I passes for an l only among small letters.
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
