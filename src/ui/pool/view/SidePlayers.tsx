import { View } from 'react-native';
import { groupStyles } from './groupStyles';
import type { SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';
import { SheetName } from './SheetName';

interface SidePlayersProps extends SheetProps {
  /** Of a field of whists on a neighbour, in the measures of the drawing. */
  readonly whistHeight: number;
  /** Of the whists on the player opposite, where there is one. */
  readonly crossHeight?: number;
}

/** The fields of West and East on the sheets for three and four. */
export function SidePlayers({ sheet, whistHeight, crossHeight }: SidePlayersProps) {
  return (
    <View style={[groupStyles.layer, groupStyles.row]}>
      <View style={groupStyles.West}>
        <View>
          <SheetColumn sheet={sheet} side="West" column="whistNext" width={80} height={whistHeight} />
          {crossHeight && (
            <SheetColumn sheet={sheet} side="West" column="whistCross" width={80} height={crossHeight} />
          )}
          <SheetColumn sheet={sheet} side="West" column="whistPrev" width={80} height={whistHeight} />
        </View>
        <SheetColumn sheet={sheet} side="West" column="pool" width={80} height={330} />
        <SheetColumn sheet={sheet} side="West" column="heap" width={75} height={190} />
        <SheetName sheet={sheet} side="West" />
      </View>
      <View style={groupStyles.East}>
        <SheetName sheet={sheet} side="East" />
        <SheetColumn sheet={sheet} side="East" column="heap" width={75} height={190} />
        <SheetColumn sheet={sheet} side="East" column="pool" width={80} height={330} />
        <View>
          <SheetColumn sheet={sheet} side="East" column="whistPrev" width={80} height={whistHeight} />
          {crossHeight && (
            <SheetColumn sheet={sheet} side="East" column="whistCross" width={80} height={crossHeight} />
          )}
          <SheetColumn sheet={sheet} side="East" column="whistNext" width={80} height={whistHeight} />
        </View>
      </View>
    </View>
  );
}
