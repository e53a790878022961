select block, tag, name, hq_level, hq from clans where block is not null
