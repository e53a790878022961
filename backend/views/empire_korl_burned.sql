select floor(coalesce(sum(korl), 0)) as burned
from (select burned / 1e18 as korl from payments union all select korl from burns) taken
