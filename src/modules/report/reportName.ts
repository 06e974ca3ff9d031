import { isErrorReport } from '../../common/tableRules';
import { cutText } from '../../core/utils/StringUtils';
import { wallNow } from '../../platform/clock';
import { versionLabel } from '../../platform/deviceInfo';
import type { ReportData } from '../persistence/data/ReportData';

/** So much of the user's words is in it. */
const MAX_META = 64;

/** Under which a report is filed. */
export function reportName(description: string): string {
  const id = `${versionLabel()}_${wallNow()}`;
  const meta = cutText(description, MAX_META).replaceAll('/', '_');
  return isErrorReport(description) ? `/errors/${id}` : `/reports/${id}_${meta}`;
}

/** The name as the path of an address. It ends with the user's words. */
export const reportPath = ({ name }: ReportData): string => name!.replace(/[^/]+$/, encodeURIComponent);
